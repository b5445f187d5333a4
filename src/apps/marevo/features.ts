import { academyWrongs } from '@/features/academyWrongs/feature';
import { answerSheet } from '@/features/answerSheet/feature';
import { appraisals } from '@/features/appraisals/feature';
import { checkout } from '@/features/checkout/buyCourse';
import { postalAddress } from '@/features/checkout/feature';
import { classmates } from '@/features/classmates/feature';
import { classReview } from '@/features/classReview/feature';
import { classTests } from '@/features/classTests/feature';
import { exams } from '@/features/exams/feature';
import { releasedExam } from '@/features/exams/releasedFeature';
import { homework, homeworkBoard, openHomework } from '@/features/homework/feature';
import { invitation } from '@/features/invitation/feature';
import { knowledgeDiagnosis } from '@/features/knowledgeDiagnosis/feature';
import { liveCourse } from '@/features/liveCourse/feature';
import { watchedLiveCourse } from '@/features/liveCourse/lookOnFeature';
import { microLessons } from '@/features/microLessons/feature';
import { lessonLibrary } from '@/features/microLessons/libraryFeature';
import { orders } from '@/features/orders/feature';
import { results } from '@/features/results/feature';
import { reviewCourse } from '@/features/reviewCourse/feature';
import { courseOverview } from '@/features/reviewCourse/overviewFeature';
import { sheetScan } from '@/features/sheetScan/feature';
import { similarPractice } from '@/features/similarPractice/feature';
import { studyTrack } from '@/features/studyTrack/feature';
import { testAnswers } from '@/features/testReports/answersFeature';
import { courseTests, testList } from '@/features/testReports/feature';
import { paperReports } from '@/features/testReports/paperReportsFeature';
import { textbooks } from '@/features/textbooks/feature';
import { tutor } from '@/features/tutor/feature';
import { update } from '@/features/update/feature';
import { wallet } from '@/features/wallet/feature';
import { welcome } from '@/features/welcome/feature';
import { wrongBook } from '@/features/wrongBook/feature';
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
import { notices } from '@/features/notices/feature';
import { parentSchool } from './parentSchool/feature';
import { partners } from './partners/feature';
import { forgottenPassword, password } from './password/feature';
import { schoolEntry } from './schoolEntry/feature';
import { settings } from './settings/feature';
import { signIn } from './signIn/feature';
import { refreshCourseFlags } from './signIn/finishSignIn';
import { signInCode } from './signInCode/feature';
import { start } from './start/feature';
import { systemMessages } from './systemMessages/feature';
import { teacherChat } from './teacherChat/feature';
import { webPage } from './webPage/feature';

/** What the main app consists of. */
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
  classReview(),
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
  postalAddress,
  invitation({ byName: true }),
  // The academy's courses, textbook courses and service plans, and the membership.
  orders({ types: '2,10,7,17' }),
  wallet,
  checkout,
  courses,
  knowledgeDiagnosis(),
  learningReports,
  mathCourse,
  liveCourse({ weekdayWord: '星期', refreshPurchase: refreshCourseFlags, openPaper: openLivePaper, page: livePage }),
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
