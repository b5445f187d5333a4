import { postalAddress } from '@/kits/checkout/feature';
import { invitation } from '@/kits/invitation/feature';
import { orders } from '@/kits/orders/feature';
import { reviewCourse } from '@/kits/reviewCourse/feature';
import { wallet } from '@/kits/wallet/feature';
import { academyWrongs } from './academyWrongs/feature';
import { account } from './account/feature';
import { addChild } from './addChild/feature';
import { answerSheet } from './answerSheet/feature';
import { appraisals } from './appraisals/feature';
import { checkout } from './checkout/feature';
import { children } from './children/feature';
import { courses } from './courses/feature';
import { classAlbum } from './classAlbum/feature';
import { classReview } from './classReview/feature';
import { classmates } from './classmates/feature';
import { classTests } from './classTests/feature';
import { examAnalysis } from './examAnalysis/feature';
import { exams } from './exams/feature';
import { famousTeachers } from './famousTeachers/feature';
import { growth } from './growth/feature';
import { home } from './home/feature';
import { liveLessons } from './liveCourse/feature';
import { knowledgeDiagnosis } from './knowledgeDiagnosis/feature';
import { learningReports } from './learningReports/feature';
import { mathCourse } from './mathCourse/feature';
import { membership } from './membership/feature';
import { messageHub } from './messageHub/feature';
import { microLessons } from './microLessons/feature';
import { notices } from './notices/feature';
import { homework } from './homework/feature';
import { parentSchool } from './parentSchool/feature';
import { partners } from './partners/feature';
import { password } from './password/feature';
import { courseOverview } from './reviewCourse/feature';
import { schoolEntry } from './schoolEntry/feature';
import { settings } from './settings/feature';
import { results } from './results/feature';
import { sheetScan } from './sheetScan/feature';
import { signIn } from './signIn/feature';
import { signInCode } from './signInCode/feature';
import { similarPractice } from './similarPractice/feature';
import { start } from './start/feature';
import { studyTrack } from './studyTrack/feature';
import { systemMessages } from './systemMessages/feature';
import { teacherChat } from './teacherChat/feature';
import { testReports } from './testReports/feature';
import { textbooks } from './textbooks/feature';
import { tutor } from './tutor/feature';
import { webPage } from './webPage/feature';
import { welcome } from './welcome/feature';
import { wrongBook } from './wrongBook/feature';

/** What the main app consists of. */
export const features = [
  start,
  signIn,
  partners,
  welcome,
  home,
  account,
  growth,
  homework,
  classTests,
  classReview,
  studyTrack,
  classAlbum,
  exams,
  examAnalysis,
  results,
  classmates,
  addChild,
  children,
  signInCode,
  settings,
  password,
  answerSheet,
  similarPractice,
  appraisals,
  messageHub,
  notices,
  systemMessages,
  teacherChat,
  tutor,
  postalAddress,
  invitation,
  orders,
  wallet,
  checkout,
  courses,
  knowledgeDiagnosis,
  learningReports,
  mathCourse,
  liveLessons,
  famousTeachers,
  microLessons,
  textbooks,
  parentSchool,
  courseOverview,
  reviewCourse,
  academyWrongs,
  membership,
  schoolEntry,
  webPage,
  wrongBook,
  testReports,
  sheetScan,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    marevo: (typeof features)[number]['states'];
  }
}
