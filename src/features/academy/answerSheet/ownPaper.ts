import { maybeId, requestSV, shape, type ID } from '@/core/requests';
import { readPaper } from './paper';
import type { PaperOptions, SheetState } from './paperOptions';

/** For a knowledge point's practice, `examID` is at the top level of the reply, not inside the paper. */
const besidePaper = shape({ examID: maybeId });

/**
 * Asks the platform to create a practice paper on the knowledge point `tagID`. `pAeid` is
 * the answered paper in which the pupil was weak at that point.
 */
export async function loadPointPaper(point: { pAeid: ID; tagID: ID; sceneID?: ID }) {
  const reply = await requestSV.jsonp('evaluation/createTagExam', point);
  const paper = readPaper(reply);
  return paper && { ...paper, examID: besidePaper(reply).examID, isMadeByLoading: true };
}

export const sendPaper: PaperOptions['send'] = (data) => requestSV.post('evaluation/saveAnswerExam', { data });

export const checkPaper = ({ isComplete }: SheetState) =>
  isComplete ? undefined : { body: '还有题目未做，确认提交吗', ok: '确定交卷', cancel: '继续做题' };
