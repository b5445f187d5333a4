import { link, useNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { PaperParams, TestAnswersOptions } from './options';

interface Answered {
  exerciseID?: ID;
  answerQuestionID?: ID;
}

type Opened = Omit<PaperParams, 'aeid' | 'examID'> & { aeid?: ID; examID?: ID };

/** Shows the questions of an answered paper one by one, beginning with the one at `index`. */
export function readAnswers(items: Answered[], index: number, { aeid, examID, ...paper }: Opened, detail: TestAnswersOptions['detail'] = (answer) => link('main.stuTestDetail', answer)) {
  return useNavigation().open(detail({
    ...paper, aeid, examID, index,
    exerciseIds: items.map(({ exerciseID }) => exerciseID ?? '').join(','),
    aqids: items.map(({ answerQuestionID }) => answerQuestionID ?? '').join(','),
  }));
}
