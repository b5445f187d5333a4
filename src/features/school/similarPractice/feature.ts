import type { Screens } from '@/core/navigation';
import { similarOptions, type SimilarOptions } from './options';

const states = {
  'main.stuWQDo': '/stuWQDo?ids&aeid&wrongID',
} as const;

const screens: Screens<typeof states> = {
  'main.stuWQDo': () => import('./SimilarPracticeScreen.vue'),
};

/** Questions like one that was got wrong, to practise. */
export function similarPractice(options: SimilarOptions) {
  similarOptions.choose(options);
  return { states, screens };
}
