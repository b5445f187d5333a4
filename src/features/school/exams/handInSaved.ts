import { effectScope } from 'vue';
import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { within } from '@/core/wait';
import { isRefusedAsSecond } from '@/features/school/answerSheet/classroomPaper';
import { draftsOf, loadSheet, recordName } from '@/features/school/answerSheet/loadSheet';
import { isStored } from '@/features/school/answerSheet/recordState';
import { getSavedAnswers } from '@/features/school/answerSheet/savedAnswers';
import { loadSubmitHosts, submitAnswers } from '@/features/school/answerSheet/submitHosts';
import type { Classroom } from '@/kits/pupil';
import { waitingPieces } from '@/kits/questions/answering/answers';
import { chooseAnswers } from '@/kits/questions/answering/chooseAnswers';
import { AnswerSceneCode, exercisesByID } from '@/kits/questions/answering/submission';
import { uploadBy, uploadPieces } from '@/kits/questions/answering/uploadPieces';
import { useAnswers } from '@/kits/questions/answering/useAnswers';
import { visitRecord } from '@/kits/questions/answering/visitRecord';
import type { ExamSubject } from './exam';

const longestUpload = 60_000;

/** What was answered on this phone and never reached the platform; nothing where it has the newest answers. */
async function readUnsaved(classroom: Classroom, { id, aeid, examID }: ExamSubject) {
  if (!aeid || !await draftsOf(classroom, aeid).read()) return undefined;
  const sheet = await loadSheet({ examID: String(examID), aeid: String(aeid), examinationRecordID: String(id) }).catch((error) => {
    // The platform may keep a paper closed once its time is over.
    if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
    throw error;
  });
  if (!sheet?.draft) return undefined;
  const { draft, questions } = sheet;
  const scope = effectScope();
  const { answers, rivals, settle } = scope.run(() => useAnswers(questions, { draft, used: () => draft.used }))!;
  scope.stop();
  if (rivals.size) await settle(await chooseAnswers(rivals) ?? 'here');
  const files = waitingPieces(answers);
  // The exam is over: a picture that does not get through holds up nothing.
  await within(longestUpload, uploadPieces(files, uploadBy(classroom.upload, { examID: sheet.examID }))).catch(() => {});
  return { exercises: exercisesByID(questions, answers), used: draft.used, isWhole: !waitingPieces(answers).length };
}

async function readSaved(classroom: Classroom, { aeid }: ExamSubject) {
  const saved = await getSavedAnswers(classroom, aeid);
  // Handed in without its answers it could not be mended any more.
  if (saved && !saved.exam) throw new RequestFailure('reply', { msg: '提交失败！' });
  return saved;
}

/** Hands in what was last answered of an exam paper whose time is over; resolves with whether all its pictures were there. */
export async function handInSaved(classroom: Classroom, subject: ExamSubject) {
  const { id, aeid, examID } = subject;
  const unsaved = await readUnsaved(classroom, subject);
  const submission = (!unsaved && await readSaved(classroom, subject)) || {
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid, submit: Date.now(), exercises: unsaved?.exercises ?? [] },
    examinationRecordID: id,
    used: unsaved?.used ?? 0,
    sceneID: AnswerSceneCode.exam,
  };
  await loadSubmitHosts(classroom);
  // The session of the last save may have ended.
  const data = JSON.stringify({ ...submission, ssk: await classroom.session(), save: 1 });
  await visitRecord(recordName(classroom, aeid)).inTurn(() => submitAnswers(classroom, AnswerSceneCode.exam, data)).catch(async (error) => {
    // An earlier attempt arrived, and its answer was lost.
    if (!isRefusedAsSecond(error) || !await isStored(classroom, aeid)) throw error;
  });
  if (aeid) await draftsOf(classroom, aeid).remove();
  return unsaved?.isWhole ?? true;
}
