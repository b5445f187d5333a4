import { postalAddress } from '@/features/checkout/feature';
import { wrongDetail } from '@/features/academyWrongs/detailFeature';
import { coupon } from '@/features/coupon/feature';
import { entrance } from '@/features/entrance/feature';
import { favourites } from '@/features/favourites/feature';
import { invitation } from '@/features/invitation/feature';
import { launcherSignIn } from '@/features/launcherSignIn/feature';
import { managedSignIn } from '@/features/launcherSignIn/firstState';
import { liveCourse } from '@/features/liveCourse/feature';
import { liveCourseWork } from '@/features/liveCourse/work/feature';
import { practice } from '@/features/practice/feature';
import { messageCentre } from '@/features/me/feature';
import { orders } from '@/features/orders/feature';
import { passwordReset } from '@/features/passwordReset/feature';
import { profile } from '@/features/profile/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { examPapers } from '@/features/examPapers/feature';
import { registration } from '@/features/registration/feature';
import { ranking } from '@/features/ranking/feature';
import { reviewCourse } from '@/features/reviewCourse/feature';
import { courseWork } from '@/features/reviewCourse/practice/feature';
import { selfScoring, testAnswers } from '@/features/testReports/answersFeature';
import { studentTraces } from '@/features/studentTraces/feature';
import { courseTests } from '@/features/testReports/feature';
import { paperReports, scanReports } from '@/features/testReports/paperReportsFeature';
import { ownTests } from '@/features/testReports/ownTestsFeature';
import { ownTutor } from '@/features/tutor/feature';
import { update } from '@/features/update/feature';
import { wallet } from '@/features/wallet/feature';
import { welcome } from '@/features/welcome/feature';
import { buying } from './buying/feature';
import { diagnosis } from './course/feature';
import { ownCourse } from './course/ownCourse';
import { home } from './home/feature';
import { offerDiagnosis } from './home/offerDiagnosis';
import { ownLive } from './live/ownLive';
import { ownAnswers } from './papers/answers';
import { papers } from './papers/feature';
import { ownPapers } from './papers/ownPapers';
import { ownReports } from './papers/reports';
import { courseKinds, courseReviews } from './practice/kinds';
import { refreshCourse } from './practice/refreshCourse';
import { similarExercises } from './practice/similar';
import { tablet } from './tablet/feature';
import { studyPlan } from './studyPlan/feature';
import { wrongs } from './wrongs/feature';

const senior = 3;

/** What Pluvo consists of. */
export const features = [
  entrance,
  signIn({ stages: [senior], managedSignIn }),
  passwordReset(),
  registration({
    invitedTitle: '注册PluvoAPP', success: { title: '注册PluvoAPP', action: '点击进入Pluvo课程' }, welcome: offerDiagnosis,
  }),
  launcherSignIn,
  welcome(() => import('./WelcomeScreen.vue')),
  home,
  papers,
  examPapers(ownPapers),
  buying,
  profile(),
  ownTests,
  wrongs,
  favourites(),
  ownTutor(),
  messageCentre,
  orders({ types: '10' }),
  coupon,
  wallet,
  invitation(),
  update,
  tablet,
  postalAddress,
  practice({ kinds: courseKinds, reviews: courseReviews, closed: refreshCourse }),
  wrongDetail({ practice: similarExercises }),
  testAnswers(ownAnswers),
  selfScoring,
  courseTests,
  paperReports(ownReports),
  scanReports,
  ranking,
  studentTraces,
  liveCourse(ownLive),
  liveCourseWork,
  diagnosis,
  reviewCourse(ownCourse),
  courseWork,
  studyPlan,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    pluvo: (typeof features)[number]['states'];
  }
}
