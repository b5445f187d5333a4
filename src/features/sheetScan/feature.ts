/*
 * Ties the state of the scanned cards to a screen loaded on demand, and registers the outbox
 * sender, whose module is likewise imported only when a sheet is sent.
 */
import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import type { ScannedSheet } from './sendSheet';

const states = {
  'main.lookCard': '/lookCard',
} as const;

const screens: Screens<typeof states> = {
  'main.lookCard': () => import('./ScannedCardsScreen.vue'),
};

registerSender('scannedSheet', async (sheet: ScannedSheet, step) => (await import('./sendSheet')).sendSheet(sheet, step));

export const sheetScan = { states, screens, uncached: Object.keys(states) };
