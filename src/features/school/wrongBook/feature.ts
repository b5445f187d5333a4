/*
 * Declares the routes of the wrong-question book and the screens they show, each imported only
 * when its function is called. `wrongBook` hands both to the app after storing the app's options.
 */
import type { Screens } from '@/core/navigation';
import { wrongBookOptions, type WrongBookOptions } from './options';

const states = {
  'main.wrongQuestion': '/wrongQuestion?uid',
  'main.wQList': '/wQList?uid&subject&subjectID',
  'main.wQAnalysis': '/wQAnalysis?uid&subject&subjectID',
  'main.wQDetail': '/wQDetail?wrongID&reviewed',
} as const;

const screens: Screens<typeof states> = {
  'main.wrongQuestion': () => import('./SubjectsScreen.vue'),
  'main.wQList': () => import('./WrongListScreen.vue'),
  'main.wQAnalysis': () => import('./CausesScreen.vue'),
  'main.wQDetail': () => import('./WrongQuestionScreen.vue'),
};

/** The wrong-question book: screens for the questions that a pupil got wrong at school. */
export function wrongBook(options: WrongBookOptions) {
  // Must run before a screen reads `wrongBookOptions.chosen`, which merges these options over the
  // default periods and sources.
  wrongBookOptions.choose(options);
  return { states, screens, uncached: ['main.wQAnalysis'] };
}
