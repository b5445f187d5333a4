import { effectScope } from 'vue';
import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { withTimeout } from '@/core/wait';
import { isRefusedAsSecond } from '@/features/school/answerSheet/classroomPaper';
import { draftsOf, loadSheet, recordName } from '@/features/school/answerSheet/loadSheet';
import { isStored } from '@/features/school/answerSheet/recordState';
import { getSavedAnswers } from '@/features/school/answerSheet/savedAnswers';
import { loadSubmitHosts, submitAnswers } from '@/features/school/answerSheet/submitHosts';
import type { Classroom } from '@/kits/pupil';
import { piecesToUpload } from '@/kits/questions/answering/answers';
import { chooseAnswers } from '@/kits/questions/answering/chooseAnswers';
import { AnswerSceneCode, exercisesByID } from '@/kits/questions/answering/submission';
import { createPieceUploader, uploadPieces } from '@/kits/questions/answering/uploadPieces';
import { useAnswers } from '@/kits/questions/answering/useAnswers';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import type { ExamSubject } from './exam';

const longestUpload = 60_000;

/**
 * Returns the answers from this phone's draft, with their images uploaded. Returns undefined if there
 * is no draft to use; the caller then hands in the answers saved on the server.
 */
async function readUnsaved(classroom: Classroom, { id, aeid, examID }: ExamSubject) {
  if (!aeid || !(await draftsOf(classroom, aeid).read())) return undefined;
  const sheet = await loadSheet({ examID: String(examID), aeid: String(aeid), examinationRecordID: String(id) }).catch(
    (error) => {
      // The server may refuse to load a paper whose time is over; the caller then uses the answers saved on the server.
      if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
      throw error;
    },
  );
  if (!sheet?.draft) return undefined;
  const { draft, questions } = sheet;
  const scope = effectScope();
  const { answers, rivals, settle } = scope.run(() => useAnswers(questions, { draft, used: () => draft.used }))!;
  scope.stop();
  if (rivals.size) await settle((await chooseAnswers(rivals)) ?? 'here');
  const files = piecesToUpload(answers);
  // The exam is over, so hand in even if an image upload fails or times out.
  await withTimeout(
    longestUpload,
    uploadPieces(files, createPieceUploader(classroom.upload, { examID: sheet.examID })),
  ).catch(() => {});
  return { exercises: exercisesByID(questions, answers), used: draft.used, isWhole: !piecesToUpload(answers).length };
}

async function readSaved(classroom: Classroom, { aeid }: ExamSubject) {
  const saved = await getSavedAnswers(classroom, aeid);
  // Fail if the saved answers are unreadable, because handing in an empty paper cannot be undone.
  if (saved && !saved.exam) throw new RequestFailure('reply', { msg: '提交失败！' });
  return saved;
}

/** Hands in the latest answers of an exam paper whose time is over. Resolves with false if some files could not be uploaded. */
export async function handInSaved(classroom: Classroom, subject: ExamSubject) {
  const { id, aeid, examID } = subject;
  const unsaved = await readUnsaved(classroom, subject);
  const submission = (!unsaved && (await readSaved(classroom, subject))) || {
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid, submit: Date.now(), exercises: unsaved?.exercises ?? [] },
    examinationRecordID: id,
    used: unsaved?.used ?? 0,
    sceneID: AnswerSceneCode.exam,
  };
  await loadSubmitHosts(classroom);
  // Use the current session key (`ssk`), because the key stored with the saved answers may have expired.
  const data = JSON.stringify({ ...submission, ssk: await classroom.session(), save: 1 });
  await beginVisit(recordName(classroom, aeid))
    .inTurn(() => submitAnswers(classroom, AnswerSceneCode.exam, data))
    .catch(async (error) => {
      // If the server rejects the request as a duplicate and has the paper stored, treat it as
      // a success: an earlier attempt arrived, but its reply was lost.
      if (!isRefusedAsSecond(error) || !(await isStored(classroom, aeid))) throw error;
    });
  if (aeid) await draftsOf(classroom, aeid).remove();
  return unsaved?.isWhole ?? true;
}
