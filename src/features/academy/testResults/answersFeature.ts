import type { Screens } from '@/core/navigation';
import { testAnswersOptions, type TestAnswersOptions } from './options';

// An address is a literal type, which `+` would lose: the parameters would go unchecked.
const whichAnswer = 'classID&assignmentItemID&aeid&isOpenEachLook&index&subjectId&exerciseIds&aqids&title&view&hideAnswer&itemIndex';
const whichPaper = 'examID&type&tagID&pAeid&sceneID&taskRecordID&subjectID&sync';

const states = {
  'main.stuTestResults': '/stuTestResults?classID&assignmentItemID&aeid&view&type&hideAnswer&title&sceneID&isOpenEachLook',
  'main.stuTestDetail': `/stuTestDetail?${whichAnswer}&${whichPaper}`,
} as const;

const screens: Screens<typeof states> = {
  'main.stuTestResults': () => import('./AnswerCardScreen.vue'),
  'main.stuTestDetail': () => import('./AnswersScreen.vue'),
};

/** The answers to a paper of the academy, question by question. */
export function testAnswers(options: TestAnswersOptions) {
  testAnswersOptions.choose(options);
  return { states, screens };
}

const scoringStates = { 'main.stuTestSelf': '/stuTestSelf?aeid&view&type&tagID&pAeid&sceneID&taskRecordID&subjectID&sync&title' } as const;

const scoringScreens: Screens<typeof scoringStates> = { 'main.stuTestSelf': () => import('./SelfScoringScreen.vue') };

/** For apps whose pupils score their written answers: those say how in `testAnswers`. */
export const selfScoring = { states: scoringStates, screens: scoringScreens };
