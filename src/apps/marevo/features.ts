import { liveCourse } from '@/features/academy/liveCourse/feature';
import { watchedLiveCourse } from '@/features/academy/liveCourse/lookOnFeature';
import { microLessons } from '@/features/academy/microLessons/feature';
import { lessonLibrary } from '@/features/academy/microLessons/libraryFeature';
import { reviewCourse } from '@/features/academy/reviewCourse/feature';
import { courseOverview } from '@/features/academy/reviewCourse/overviewFeature';
import { testAnswers } from '@/features/academy/testResults/answersFeature';
import { courseTests, testList } from '@/features/academy/testResults/feature';
import { paperReports } from '@/features/academy/testResults/paperReportsFeature';
import { academyWrongs } from '@/features/academy/wrongBook/feature';
import { invitation } from '@/features/account/invitation/feature';
import { update } from '@/features/account/update/feature';
import { welcome } from '@/features/account/welcome/feature';
import { appraisals } from '@/features/messages/appraisals/feature';
import { notices } from '@/features/messages/notices/feature';
import { tutor } from '@/features/messages/tutor/feature';
import { buyCourse } from '@/features/money/checkout/buyCourseFeature';
import { checkout } from '@/features/money/checkout/feature';
import { orders } from '@/features/money/orders/feature';
import { wallet } from '@/features/money/wallet/feature';
import { answerSheet } from '@/features/school/answerSheet/feature';
import { classTests } from '@/features/school/classTests/feature';
import { classmates } from '@/features/school/classmates/feature';
import { exams } from '@/features/school/exams/feature';
import { releasedExam } from '@/features/school/exams/releasedFeature';
import { homework, homeworkBoard, openHomework } from '@/features/school/homework/feature';
import { knowledgeDiagnosis } from '@/features/school/knowledgeDiagnosis/feature';
import { lessonReview } from '@/features/school/lessonReview/feature';
import { sheetScan } from '@/features/school/sheetScan/feature';
import { similarPractice } from '@/features/school/similarPractice/feature';
import { studyTrack } from '@/features/school/studyTrack/feature';
import { results } from '@/features/school/testResults/feature';
import { textbooks } from '@/features/school/textbooks/feature';
import { wrongBook } from '@/features/school/wrongBook/feature';
import { account } from './account/feature';
import { addChild } from './addChild/feature';
import { answerLinks } from './children/answerLinks';
import { childAnswers } from './children/childAnswers';
import { childCourse } from './children/childCourse';
import { childReports } from './children/childReports';
import { children } from './children/feature';
import { classAlbum } from './classAlbum/feature';
import { courses } from './courses/feature';
import { livePage, openLivePaper } from './courses/openLivePaper';
import { examAnalysis } from './examAnalysis/feature';
import { famousTeachers } from './famousTeachers/feature';
import { growth } from './growth/feature';
import { home } from './home/feature';
import { learningReports } from './learningReports/feature';
import { mathCourse } from './mathCourse/feature';
import { membership } from './membership/feature';
import { membershipOffer } from './membership/offer';
import { messageHub } from './messageHub/feature';
import { parentSchool } from './parentSchool/feature';
import { partners } from './partners/feature';
import { forgottenPassword, password } from './password/feature';
import { schoolEntry } from './schoolEntry/feature';
import { settings } from './settings/feature';
import { signIn } from './signIn/feature';
import { refreshCourseFlag } from './signIn/finishSignIn';
import { signInCode } from './signInCode/feature';
import { start } from './start/feature';
import { systemMessages } from './systemMessages/feature';
import { teacherChat } from './teacherChat/feature';
import { webPage } from './webPage/feature';

export const features = [
  start,
  signIn,
  partners,
  welcome(() => import('./WelcomeScreen.vue')),
  home,
  account,
  growth,
  homework(),
  openHomework('main.homework', '/homework?uid&schoolTypeID'),
  homeworkBoard,
  classTests(),
  lessonReview(),
  studyTrack({ withMonths: true }),
  classAlbum,
  exams(),
  releasedExam,
  examAnalysis,
  results(answerLinks),
  classmates,
  addChild,
  children,
  signInCode,
  settings,
  update,
  password,
  forgottenPassword,
  answerSheet(),
  similarPractice({ isScored: true }),
  appraisals(),
  messageHub,
  notices({ title: '家校通知', emptyText: () => '暂时未收到新通知', confirms: true }),
  systemMessages,
  teacherChat,
  tutor(),
  checkout,
  invitation({ byName: true }),
  // Order types: the academy's courses, textbook courses, service plans and the membership.
  orders({ types: '2,10,7,17' }),
  wallet,
  buyCourse,
  courses,
  knowledgeDiagnosis(),
  learningReports,
  mathCourse,
  liveCourse({ weekdayWord: '星期', refreshPurchase: refreshCourseFlag, openPaper: openLivePaper, page: livePage }),
  watchedLiveCourse,
  famousTeachers,
  microLessons(),
  lessonLibrary,
  textbooks,
  parentSchool,
  courseOverview,
  reviewCourse(childCourse),
  academyWrongs,
  membership,
  schoolEntry,
  webPage,
  wrongBook({ printing: membershipOffer }),
  courseTests,
  testList,
  paperReports(childReports),
  testAnswers(childAnswers),
  sheetScan(),
];

declare module '@/core/navigation/types' {
  interface AppStates {
    marevo: (typeof features)[number]['states'];
  }
}
