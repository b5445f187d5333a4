import type { Screens } from '@/core/navigation';
import { sheetScanOptions, type SheetScanOptions } from './options';

const states = {
  'main.lookCard': '/lookCard',
} as const;

const screens: Screens<typeof states> = {
  'main.lookCard': () => import('./ScannedCardsScreen.vue'),
};

/** Feature that scans a pupil's printed answer cards and saves the recognised answers on the server. */
export function sheetScan(options: Partial<SheetScanOptions> = {}) {
  sheetScanOptions.choose({ ...sheetScanOptions.chosen, ...options });
  return { states, screens, uncached: Object.keys(states) };
}
