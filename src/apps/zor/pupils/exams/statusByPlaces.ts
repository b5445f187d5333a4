import type { ExamInfo, ExamSubject } from '@/features/school/exams/exam';
import type { SubjectStatus } from '@/features/school/exams/subjectStatus';

const resultsAreThere = 3;
const over = 2;

/**
 * Returns what a subject's card shows for an exam answered on paper: the pupil's
 * score and ranks once it is marked, otherwise a status text.
 */
export function statusByPlaces(subject: ExamSubject, exam: Pick<ExamInfo, 'status'>, scoreName: string): SubjectStatus {
  const { self, correctStatus, submitStatus, myScore, classRanking, schoolRanking } = subject;
  if (exam.status === resultsAreThere || (self !== undefined && correctStatus)) {
    return {
      figures: [
        { name: scoreName, value: myScore ?? '--' },
        { name: '班级排名', value: classRanking ?? '--' },
        { name: '年级排名', value: schoolRanking ?? '--' },
      ],
    };
  }
  if (self !== undefined) return { text: '已作答，正在批改试卷' };
  return { text: submitStatus === over ? '未提交答题卡' : '请在答题卡上作答' };
}
