import type { Screens } from '@/core/navigation';
import { wrongDetailOptions, type WrongDetailOptions } from './detailOptions';

const states = { 'main.wrongDetail': '/wrongDetail?wrongID&sceneValue&scheduleType' } as const;

const screens: Screens<typeof states> = { 'main.wrongDetail': () => import('./WrongDetailScreen.vue') };

/** The screen of one wrong answer: the right answer, the causes of the mistake, and similar exercises. */
export function wrongDetail(options: WrongDetailOptions) {
  wrongDetailOptions.choose(options);
  return { states, screens, uncached: ['main.wrongDetail'] };
}
