import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { draftsOf, loadSheet } from '@/features/answerSheet/loadSheet';
import { loadSubmitHosts, submitAnswers } from '@/features/answerSheet/submitHosts';
import type { Classroom } from '@/kits/pupil';
import { waitingPieces } from '@/kits/questions/answering/answers';
import { AnswerSceneCode, exercisesByID, type ExamSubmission } from '@/kits/questions/answering/submission';
import { uploadBy, uploadPieces } from '@/kits/questions/answering/uploadPieces';
import { answersOf } from '@/kits/questions/answering/useAnswers';
import type { ExamSubject } from './exam';

/** What was answered on this phone and never reached the platform; nothing where it has the newest answers. */
async function readUnsaved(classroom: Classroom, { id, aeid, examID }: ExamSubject) {
  if (!aeid || !await draftsOf(classroom, aeid).read()) return undefined;
  const sheet = await loadSheet({ examID: String(examID), aeid: String(aeid), examinationRecordID: String(id) }).catch((error) => {
    // The platform may keep a paper closed once its time is over.
    if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
    throw error;
  });
  if (!sheet?.draft) return undefined;
  const answers = answersOf(sheet.questions, sheet.draft);
  await uploadPieces(waitingPieces(answers), uploadBy(classroom.upload, { examID: sheet.examID }));
  return { exercises: exercisesByID(sheet.questions, answers), used: sheet.draft.used };
}

/** Hands in what was last answered of an exam paper whose time is over. */
export async function handInSaved(classroom: Classroom, subject: ExamSubject) {
  const { id, aeid, examID } = subject;
  const unsaved = await readUnsaved(classroom, subject);
  const { data } = await classroom.request.jsonp('submitExam/getRecentAnswer', { _host: 'BARE_HOST', aeid });
  const saved = data as ExamSubmission | null | undefined;
  const submission = saved?.exam && !unsaved ? saved : {
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid, submit: Date.now(), exercises: unsaved?.exercises ?? [] },
    examinationRecordID: id,
    used: unsaved?.used ?? 0,
    sceneID: AnswerSceneCode.exam,
  };
  await loadSubmitHosts(classroom);
  // The session of the last save may have ended.
  await submitAnswers(classroom, AnswerSceneCode.exam, JSON.stringify({ ...submission, ssk: classroom.account.ssk, save: 1 }));
  if (aeid) await draftsOf(classroom, aeid).remove();
}
