import { dataOf, maybeId, shape } from '@/core/requests';
import { draftsOf, recordName } from '@/features/school/answerSheet/loadSheet';
import type { Classroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import { dropScanned } from './dropScanned';
import type { ScannedSubmission } from './options';

export const answerRecord = shape({ aeid: maybeId });

/** Saves scanned answers to the pupil's answer record on the server. The on-screen answer sheet uses the same record. */
export async function storeSheet(classroom: Classroom, content: ScannedSubmission, stopIfLeft: () => void) {
  const { request } = classroom;
  const { examID } = content.exam;
  const { aeid } = dataOf(
    answerRecord,
    await request.post('class/getOrCreateAeid', {
      _host: 'BV3_HOST',
      sceneID: AnswerSceneCode.homework,
      examinationRecordID: 0,
      examID,
    }),
  );
  if (aeid === undefined) return undefined;
  // The user may have left to answer the paper on screen. Beginning a visit would then stop those answers from being saved.
  stopIfLeft();
  const draft = draftsOf(classroom, aeid);
  const answers = { _host: 'BARE_HOST' as const, data: { content: JSON.stringify(content), aeid } };
  // Wait for any pending save from the on-screen answer sheet, so that its older answers don't overwrite the scanned ones.
  const { inTurn, isLatest } = beginVisit(recordName(classroom, aeid));
  await inTurn(() => {
    stopIfLeft();
    return request.post('submitExam/saveAnswer', answers, { recordsArrival: true });
  });
  // If the user has opened the paper since, leave the on-screen draft to that visit.
  if (isLatest()) await dropScanned(draft, content);
  return aeid;
}
