import { useNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { PaperParams } from './options';

interface Answered {
  exerciseID?: ID;
  answerQuestionID?: ID;
}

/** Shows the questions of an answered paper one by one, beginning with the one at `index`. */
export const readAnswers = (items: Answered[], index: number, { aeid, examID, ...paper }: Omit<PaperParams, 'aeid' | 'examID'> & { aeid?: ID; examID?: ID }) =>
  useNavigation().go('main.stuTestDetail', {
    ...paper, aeid, examID, index,
    exerciseIds: items.map(({ exerciseID }) => exerciseID ?? '').join(','),
    aqids: items.map(({ answerQuestionID }) => answerQuestionID ?? '').join(','),
  });
