import { microLessons } from '@/features/academy/microLessons/feature';
import { entrance } from '@/features/account/entrance/feature';
import { passwordReset } from '@/features/account/passwordReset/feature';
import { usualReset } from '@/features/account/passwordReset/options';
import { signIn } from '@/features/account/pupilSignIn/feature';
import { registration } from '@/features/account/registration/feature';
import { update } from '@/features/account/update/feature';
import { welcome } from '@/features/account/welcome/feature';
import { notices } from '@/features/messages/notices/feature';
import { checkout } from '@/features/money/checkout/feature';
import { orders } from '@/features/money/orders/feature';
import { classReports } from '@/features/school/classReports/feature';
import { grading } from '@/features/school/grading/feature';
import { account } from './account/feature';
import { accountCheck } from './accountCheck/feature';
import { firstPlace } from './accountCheck/firstPlace';
import { classes } from './classes/feature';
import { home } from './home/feature';
import { lessons } from './lessons/feature';
import { messages } from './messages/feature';
import { noticeTexts } from './noticeTexts';
import { ownBooks } from './ownBooks/feature';
import { photoScan } from './photoScan/feature';
import { studyFeatures } from './pupils/studyFeatures';
import { pupilWork } from './pupils/schoolwork/features';
import { quiz } from './quiz/feature';
import { forTeachers } from './roles';
import { service } from './service/feature';
import { openLesson } from './service/gate';
import { teacherAppraisals } from './teachers/appraisals/feature';
import { assignment } from './teachers/assignment/feature';
import { classScan } from './teachers/classScan/feature';
import { classTrack } from './teachers/classTrack/feature';
import { deviceSignIn } from './teachers/deviceSignIn/feature';
import { examMarking } from './teachers/examMarking/feature';
import { examResults } from './teachers/examResults/feature';
import { schoolExams } from './teachers/exams/feature';
import { homeworkRecords } from './teachers/homeworkRecords/feature';
import { lessonPlans } from './teachers/lessonPlans/feature';
import { resources } from './teachers/resources/feature';
import { taughtLessons } from './teachers/taughtLessons/feature';
import { testRecords } from './teachers/testRecords/feature';
import { textbook } from './textbook/feature';

export const features = [
  entrance,
  signIn({
    heading: '使用Orvane账号登录',
    accountLabel: '邮箱/手机号/用户名',
    keepsAccount: true,
    withoutCodes: true,
    place: firstPlace,
    missing: { account: '请输入账号', password: '请输入密码' },
  }),
  passwordReset({ ...usualReset, host: 'T_HOST', sending: { tellsSending: true } }),
  registration({ invitedTitle: '注册Zor', byEmail: 'everybody', repeatsPassword: true, typesCode: true }),
  accountCheck,
  forTeachers(classScan),
  photoScan,
  home,
  forTeachers(homeworkRecords),
  forTeachers(classReports),
  forTeachers(grading),
  forTeachers(schoolExams),
  forTeachers(examMarking),
  lessons,
  textbook,
  resources,
  forTeachers(assignment),
  forTeachers(lessonPlans),
  forTeachers(taughtLessons),
  quiz,
  microLessons({
    open: openLesson,
    authorRoute: 'resource/MyWeike',
    extras: () => import('./lessons/LessonExtras.vue'),
    playsAtOnce: true,
    takesPraiseBack: true,
    authorNote: '上传',
    historyTitle: '学习记录',
  }),
  service,
  orders({ types: '18', host: 'SHOP_HOST', isForTime: true }),
  checkout,
  welcome(() => import('./WelcomeScreen.vue')),
  account,
  ownBooks,
  messages,
  notices(noticeTexts),
  forTeachers(classes, ['main.class']),
  update,
  ...pupilWork,
  ...studyFeatures,
  forTeachers(testRecords),
  forTeachers(examResults),
  forTeachers(teacherAppraisals),
  forTeachers(classTrack),
  deviceSignIn,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    zor: (typeof features)[number]['states'];
  }
}
