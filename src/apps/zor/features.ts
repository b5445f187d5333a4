import { postalAddress } from '@/features/checkout/feature';
import { classReports } from '@/features/classReports/feature';
import { entrance } from '@/features/entrance/feature';
import { grading } from '@/features/grading/feature';
import { microLessons } from '@/features/microLessons/feature';
import { orders } from '@/features/orders/feature';
import { passwordReset } from '@/features/passwordReset/feature';
import { usualReset } from '@/features/passwordReset/options';
import { notices } from '@/features/notices/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { registration } from '@/features/registration/feature';
import { update } from '@/features/update/feature';
import { welcome } from '@/features/welcome/feature';
import { account } from './account/feature';
import { accountCheck } from './accountCheck/feature';
import { firstPlace } from './accountCheck/firstPlace';
import { teacherAppraisals } from './appraisals/feature';
import { assignment } from './assignment/feature';
import { classScan } from './classScan/feature';
import { classes } from './classes/feature';
import { examMarking } from './examMarking/feature';
import { examResults } from './examResults/feature';
import { classTrack } from './classTrack/feature';
import { deviceSignIn } from './deviceSignIn/feature';
import { home } from './home/feature';
import { homeworkRecords } from './homeworkRecords/feature';
import { lessons } from './lessons/feature';
import { lessonPlans } from './lessonPlans/feature';
import { messages } from './messages/feature';
import { noticeTexts } from './noticeTexts';
import { photoScan } from './photoScan/feature';
import { pupilWork } from './pupilWork/features';
import { quiz } from './quiz/feature';
import { resources } from './resources/feature';
import { schoolExams } from './schoolExams/feature';
import { service } from './service/feature';
import { openLesson } from './service/gate';
import { studyFeatures } from './studyFeatures';
import { taughtLessons } from './taughtLessons/feature';
import { textbook } from './textbook/feature';
import { ownBooks } from './ownBooks/feature';
import { testRecords } from './testRecords/feature';

/** What zor consists of. */
export const features = [
  entrance,
  signIn({
    app: 'Zor', heading: '使用Orvane账号登录', accountLabel: '邮箱/手机号/用户名', keepsAccount: true, withoutCodes: true, place: firstPlace,
    missing: { account: '请输入账号', password: '请输入密码' },
  }),
  passwordReset({ ...usualReset, host: 'T_HOST', sending: { tellsSending: true } }),
  registration({ invitedTitle: '注册Zor', byEmail: 'everybody', typesCode: true }),
  accountCheck,
  classScan,
  photoScan,
  home,
  homeworkRecords,
  classReports,
  grading,
  schoolExams,
  examMarking,
  lessons,
  textbook,
  resources,
  assignment,
  lessonPlans,
  taughtLessons,
  quiz,
  microLessons({
    open: openLesson, authorRoute: 'resource/MyWeike', extras: () => import('./lessons/LessonExtras.vue'), playsAtOnce: true, takesPraiseBack: true,
  }),
  service,
  orders({ types: '18', host: 'SHOP_HOST', isForTime: true }),
  postalAddress,
  welcome(() => import('./WelcomeScreen.vue')),
  account,
  ownBooks,
  messages,
  notices(noticeTexts),
  classes,
  update,
  ...pupilWork,
  ...studyFeatures,
  testRecords,
  examResults,
  teacherAppraisals,
  classTrack,
  deviceSignIn,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    zor: (typeof features)[number]['states'];
  }
}
