import type { Screens } from '@/core/navigation';
import { similarOptions, type SimilarOptions } from './options';

const states = {
  'main.stuWQDo': '/stuWQDo?ids&aeid&wrongID',
} as const;

const screens: Screens<typeof states> = {
  'main.stuWQDo': () => import('./SimilarPracticeScreen.vue'),
};

/** Practice with questions similar to one that the pupil got wrong. */
export function similarPractice(options: SimilarOptions) {
  similarOptions.choose(options);
  return { states, screens };
}
