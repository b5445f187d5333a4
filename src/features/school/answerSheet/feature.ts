import type { Screens } from '@/core/navigation';
import { answerSheetOptions, type AnswerSheetOptions } from './options';

const states = {
  'main.stuHomeworkAnswer':
    '/stuHomeworkAnswer?classID&assignmentItemID&isOpenEachLook&itemid&examID&aeid&assignmentId&type&method&examinationRecordID&id&openTest&scanExamID',
  'main.stuHomeworkAnswer.exam': '/exam',
  'main.stuHomeworkAnswer.do': '/do',
  'main.stuHomeworkTaskDo': '/stuHomeworkTaskDo?itemID&description&answer&assignmentId',
} as const;

const screens: Screens<typeof states> = {
  'main.stuHomeworkAnswer': () => import('./AnswerSheetScreen.vue'),
  'main.stuHomeworkTaskDo': () => import('./TaskAnswerScreen.vue'),
};

/** Feature for answering papers and homework tasks on the phone. */
export function answerSheet(options: AnswerSheetOptions = {}) {
  answerSheetOptions.choose(options);
  return { states, screens, uncached: Object.keys(states) };
}
