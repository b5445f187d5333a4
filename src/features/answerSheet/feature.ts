import type { Screens } from '@/core/navigation';

const states = {
  'main.stuHomeworkAnswer': '/stuHomeworkAnswer?classID&assignmentItemID&isOpenEachLook&itemid&examID&aeid&type&method&examinationRecordID&id&openTest&scanExamID',
  'main.stuHomeworkAnswer.exam': '/exam',
  'main.stuHomeworkAnswer.do': '/do',
  'main.stuHomeworkTaskDo': '/stuHomeworkTaskDo?itemID&description&answer',
} as const;

const screens: Screens<typeof states> = {
  'main.stuHomeworkAnswer': () => import('./AnswerSheetScreen.vue'),
  'main.stuHomeworkTaskDo': () => import('./TaskAnswerScreen.vue'),
};

export const answerSheet = { states, screens, uncached: Object.keys(states) };
