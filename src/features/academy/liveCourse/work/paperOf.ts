import type { Link } from '@/core/navigation';
import type { TaskRecord } from '../api';

const sceneID = 136;

/** Returns the link to a course paper in Pluvo: its answer sheet, self-scoring screen or report. */
export function paperOf({ id: taskRecordID, status, needToSelf, examID, aeid }: TaskRecord): Link {
  if (status !== 1) return { state: 'main.do', params: { examID, taskRecordID, sceneID } };
  if (needToSelf) return { state: 'main.stuTestSelf', params: { aeid, sceneID, taskRecordID, view: 'noself' } };
  return { state: 'main.scanReport', params: { answerExamID: aeid, taskRecordID } };
}
