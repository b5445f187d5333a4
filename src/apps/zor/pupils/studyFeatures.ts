import { atPaths } from '@/core/navigation';
import { Role } from '@/core/session';
import { appraisals } from '@/features/messages/appraisals/feature';
import { lessonReview } from '@/features/school/lessonReview/feature';
import { exams } from '@/features/school/exams/feature';
import { knowledgeDiagnosis } from '@/features/school/knowledgeDiagnosis/feature';
import { similarPractice } from '@/features/school/similarPractice/feature';
import { studyTrack } from '@/features/school/studyTrack/feature';
import { wrongBook } from '@/features/school/wrongBook/feature';
import { diagnosis } from './exams/diagnosis';
import { markedExam } from './exams/feature';
import { parentService } from '../pupil';
import { forFamilies, roleOf } from '../roles';

const isPupil = () => roleOf() === Role.pupil;
const isTeacher = () => roleOf() === Role.teacher;

/** Review features for pupils and their parents: exams, past lessons, wrong questions, study track and appraisals. */
export const studyFeatures = [
  forFamilies(
    atPaths(exams({ showsRanks: true, showsAnyPupil: true, hasJointExams: false, diagnosis, mayComment: isTeacher }), {
      'main.examList': '/stuExamList',
      'main.examResult': '/stuExamResult',
      'main.examDetail': '/stuExamDetail',
    }),
    ['main.examResult', 'main.examDetail'],
  ),
  forFamilies(markedExam),
  knowledgeDiagnosis({ writesWords: isTeacher }),
  forFamilies(
    atPaths(
      lessonReview({ title: '课堂回顾', emptyText: '暂无记录', isPlain: true, writesNotes: isPupil, swipesTabs: true }),
      {
        'main.classReview': '/stuClassReview',
        'main.classReviewDetail': '/stuClassReviewDetail/:uid/:teachingID/:title/:prepareID/:prepareType',
      },
    ),
  ),
  forFamilies(
    atPaths(
      wrongBook({
        isWorkbook: true,
        periods: [
          { name: '全部', days: 0 },
          { name: '今日', days: 1 },
          { name: '最近一周', days: 7 },
          { name: '最近一月', days: 30 },
        ],
        sources: [],
      }),
      {
        'main.wrongQuestion': '/stuWrongQuestion',
        'main.wQList': '/stuWQList',
        'main.wQAnalysis': '/stuWQAnalysis',
        'main.wQDetail': '/stuWQDetail',
      },
    ),
  ),
  forFamilies(similarPractice({ isScored: false })),
  studyTrack({ isBrief: true, countsStudents: true, yesterdayEndsNow: true }),
  forFamilies(
    atPaths(
      appraisals({
        length: 20,
        texts: {
          deleteSent: '删除后老师那端仍能看见',
          noTeacher: '请选择发送给哪位老师!',
          noText: '请输入对子女的评语!',
        },
        parentService,
      }),
      { 'main.weekPerform': '/parWeekPerformance', 'main.weekPerformSend': '/parWpGo' },
    ),
  ),
] as const;
