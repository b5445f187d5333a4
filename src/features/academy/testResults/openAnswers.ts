import { link, useNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { PaperParams, TestAnswersOptions } from './options';

interface Answered {
  exerciseID?: ID;
  answerQuestionID?: ID;
}

type Opened = Omit<PaperParams, 'aeid' | 'examID'> & { aeid?: ID; examID?: ID };

/** Opens the screen that shows an answered paper's questions one by one, starting at `index`. */
export function openAnswers(
  items: Answered[],
  index: number,
  { aeid, examID, ...paper }: Opened,
  detail: TestAnswersOptions['detail'] = (answer) => link('main.stuTestDetail', answer),
) {
  return useNavigation().open(
    detail({
      ...paper,
      aeid,
      examID,
      index,
      exerciseIds: items.map(({ exerciseID }) => exerciseID ?? '').join(','),
      aqids: items.map(({ answerQuestionID }) => answerQuestionID ?? '').join(','),
    }),
  );
}
