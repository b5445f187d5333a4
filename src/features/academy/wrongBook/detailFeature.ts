import type { Screens } from '@/core/navigation';
import { wrongDetailOptions, type WrongDetailOptions } from './detailOptions';

const states = { 'main.wrongDetail': '/wrongDetail?wrongID&sceneValue&scheduleType' } as const;

const screens: Screens<typeof states> = { 'main.wrongDetail': () => import('./WrongDetailScreen.vue') };

/** One wrong answer of the pupil's: what is right, why it went wrong, and similar exercises. */
export function wrongDetail(options: WrongDetailOptions) {
  wrongDetailOptions.choose(options);
  return { states, screens, uncached: ['main.wrongDetail'] };
}
