import type { Screens } from '@/core/navigation';
import { practiceOptions, type PracticeOptions } from './options';

const states = {
  'main.exercises': '/exercises?data&index&module&scheduleType',
  'main.reviewExer': '/reviewExer?data&index&module&type&len',
} as const;

const screens: Screens<typeof states> = {
  'main.exercises': () => import('./PracticeScreen.vue'),
  'main.reviewExer': () => import('./ReviewScreen.vue'),
};

/** Feature for the academy's practices: one screen for answering the exercises, and one for reviewing them afterwards. */
export function practice(options: PracticeOptions = {}) {
  practiceOptions.choose(options);
  return { states, screens, uncached: ['main.exercises', 'main.reviewExer'] };
}

const similarStates = { 'main.wrongExercises': '/wrongExercises?data&index&module&scheduleType' } as const;

const similarScreens: Screens<typeof similarStates> = { 'main.wrongExercises': screens['main.exercises'] };

/** Registers the practice screen under a second URL, used for exercises similar to one that the pupil got wrong. */
export const similarPractice = { states: similarStates, screens: similarScreens, uncached: Object.keys(similarStates) };
