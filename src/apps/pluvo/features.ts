import { examPapers } from '@/features/academy/examPapers/feature';
import { favourites } from '@/features/academy/favourites/feature';
import { liveCourse } from '@/features/academy/liveCourse/feature';
import { liveCourseWork } from '@/features/academy/liveCourse/work/feature';
import { practice } from '@/features/academy/practice/feature';
import { ranking } from '@/features/academy/ranking/feature';
import { reviewCourse } from '@/features/academy/reviewCourse/feature';
import { courseWork } from '@/features/academy/reviewCourse/practice/feature';
import { studentTraces } from '@/features/academy/studentTraces/feature';
import { selfScoring, testAnswers } from '@/features/academy/testResults/answersFeature';
import { courseTests } from '@/features/academy/testResults/feature';
import { ownTests } from '@/features/academy/testResults/ownTestsFeature';
import { paperReports, scanReports } from '@/features/academy/testResults/paperReportsFeature';
import { wrongDetail } from '@/features/academy/wrongBook/detailFeature';
import { entrance } from '@/features/account/entrance/feature';
import { firstProfile } from '@/features/account/firstProfile/feature';
import { firstSteps } from '@/features/account/firstSteps/feature';
import { invitation } from '@/features/account/invitation/feature';
import { launcherSignIn } from '@/features/account/launcherSignIn/feature';
import { managedSignIn } from '@/features/account/launcherSignIn/firstState';
import { messageCentre } from '@/features/account/me/feature';
import { passwordReset } from '@/features/account/passwordReset/feature';
import { profile } from '@/features/account/profile/feature';
import { signIn } from '@/features/account/pupilSignIn/feature';
import { registration } from '@/features/account/registration/feature';
import { update } from '@/features/account/update/feature';
import { welcome } from '@/features/account/welcome/feature';
import { ownTutor } from '@/features/messages/tutor/feature';
import { checkout } from '@/features/money/checkout/feature';
import { coupon } from '@/features/money/coupon/feature';
import { orders } from '@/features/money/orders/feature';
import { wallet } from '@/features/money/wallet/feature';
import { buying } from './buying/feature';
import { diagnosis } from './course/feature';
import { ownCourse } from './course/ownCourse';
import { afterRegistration, firstPlace } from './firstPlace';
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

export const features = [
  entrance,
  signIn({ place: firstPlace, managedSignIn }),
  firstSteps,
  firstProfile({ welcome: offerDiagnosis, stages: [3] }),
  passwordReset(),
  registration({ invitedTitle: '注册PluvoAPP', next: afterRegistration }),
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
  checkout,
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
