import type { Screens } from '@/core/navigation';

const states = {
  'main.evaluation': '/evaluation',
  'main.syncEvaluation': '/syncEvaluation?subjectID&vid&tid',
  'main.textBooks': '/textBooks?subjectID&schoolTypeID',
  'main.situationExer': '/situationExer?examID&sceneID&subjectID&tagID&type',
  'main.outSituationExer': '/outSituationExer?examID&sceneID',
} as const;

const screens: Screens<typeof states> = {
  'main.evaluation': () => import('./SubjectsScreen.vue'),
  'main.syncEvaluation': () => import('./ChaptersScreen.vue'),
  'main.textBooks': () => import('./BooksScreen.vue'),
  'main.situationExer': () => import('./SurveyScreen.vue'),
  'main.outSituationExer': () => import('./OutsideSurveyScreen.vue'),
};

/** A repeatable test for each chapter of a textbook. */
export const chapterTests = { states, screens, uncached: Object.keys(states) };
