import type { Screens } from '@/core/navigation';
import { testAnswersOptions, type TestAnswersOptions } from './options';

// URL parameters of `main.stuTestDetail`, split for line length. Join the two strings with a template literal,
// not `+`, so that the URL keeps its literal type and its parameters are type-checked.
const whichAnswer =
  'classID&assignmentItemID&aeid&isOpenEachLook&index&subjectId&exerciseIds&aqids&title&view&hideAnswer&itemIndex';
const whichPaper = 'examID&type&tagID&pAeid&sceneID&taskRecordID&subjectID&sync';

const states = {
  'main.stuTestResults':
    '/stuTestResults?classID&assignmentItemID&aeid&view&type&hideAnswer&title&sceneID&isOpenEachLook',
  'main.stuTestDetail': `/stuTestDetail?${whichAnswer}&${whichPaper}`,
} as const;

const screens: Screens<typeof states> = {
  'main.stuTestResults': () => import('./AnswerCardScreen.vue'),
  'main.stuTestDetail': () => import('./AnswersScreen.vue'),
};

/** Screens for the answers to an academy paper: the answer card, and each question with its answer. */
export function testAnswers(options: TestAnswersOptions) {
  testAnswersOptions.choose(options);
  return { states, screens };
}

const scoringStates = {
  'main.stuTestSelf': '/stuTestSelf?aeid&view&type&tagID&pAeid&sceneID&taskRecordID&subjectID&sync&title',
} as const;

const scoringScreens: Screens<typeof scoringStates> = { 'main.stuTestSelf': () => import('./SelfScoringScreen.vue') };

/** Feature with the self-scoring screen. An app that uses it must also set the `selfScoring` option of `testAnswers`. */
export const selfScoring = { states: scoringStates, screens: scoringScreens };
