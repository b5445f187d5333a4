import { appConf } from '@/core/config/appConf';
import { AnswerSceneCode, type ExamSubmission } from '@/kits/answering/submission';
import type { ExamSubject } from '@/kits/exams/exam';
import type { Classroom } from '@/kits/family';
import { loadSubmitHosts, submitAnswers } from '../answerSheet/submitHosts';

/** Hands in what was last saved of an exam paper whose time is over. */
export async function handInSaved(classroom: Classroom, { id, aeid, examID }: ExamSubject) {
  const { data } = await classroom.request.jsonp('submitExam/getRecentAnswer', { _host: 'BARE_HOST', aeid });
  const saved = data as ExamSubmission | null | undefined;
  const submission = saved?.exam ? saved : {
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid, submit: Date.now(), exercises: [] },
    ssk: classroom.account.ssk,
    examinationRecordID: id,
    used: 0,
    sceneID: AnswerSceneCode.exam,
  };
  await loadSubmitHosts(classroom);
  await submitAnswers(classroom, AnswerSceneCode.exam, JSON.stringify({ ...submission, save: 1 }));
}
