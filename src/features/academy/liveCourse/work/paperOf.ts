import type { Link } from '@/core/navigation';
import type { LiveCourseOptions } from '../options';

const sceneID = 136;

/** Returns the link to a course paper in Pluvo: its answer sheet, self-scoring screen or report. */
export function paperOf({
  isDone,
  needsScores,
  examID,
  answerExamID,
  taskRecordID,
}: Parameters<LiveCourseOptions['openPaper']>[0]): Link {
  if (!isDone) return { state: 'main.do', params: { examID, taskRecordID, sceneID } };
  if (needsScores)
    return { state: 'main.stuTestSelf', params: { aeid: answerExamID, sceneID, taskRecordID, view: 'noself' } };
  return { state: 'main.scanReport', params: { answerExamID, taskRecordID } };
}
