import { wrongDetail } from '@/features/academyWrongs/detailFeature';
import { postalAddress } from '@/features/checkout/feature';
import { coupon } from '@/features/coupon/feature';
import { entrance } from '@/features/entrance/feature';
import { examPapers } from '@/features/examPapers/feature';
import { favourites } from '@/features/favourites/feature';
import { invitation } from '@/features/invitation/feature';
import { liveCourse } from '@/features/liveCourse/feature';
import { liveCourseWork } from '@/features/liveCourse/work/feature';
import { messageCentre } from '@/features/me/feature';
import { orders } from '@/features/orders/feature';
import { passwordReset } from '@/features/passwordReset/feature';
import { practice, similarPractice } from '@/features/practice/feature';
import { profile } from '@/features/profile/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { ranking } from '@/features/ranking/feature';
import { registration } from '@/features/registration/feature';
import { ownTutor } from '@/features/tutor/feature';
import { selfScoring, testAnswers } from '@/features/testReports/answersFeature';
import { paperReports } from '@/features/testReports/paperReportsFeature';
import { ownTests } from '@/features/testReports/ownTestsFeature';
import { pointRecords, strengthening } from '@/features/strengthening/feature';
import { update } from '@/features/update/feature';
import { wallet } from '@/features/wallet/feature';
import { welcome } from '@/features/welcome/feature';
import { buying } from './buying/feature';
import { chapterTests } from './chapterTests/feature';
import { home } from './home/feature';
import { liveWithPluvo } from './siblings';
import { tablet } from './tablet/feature';
import { textbookCourse } from './textbookCourse/feature';
import { mathCourse } from './mathCourse/feature';
import { ownStrengthening } from './mathCourse/strengthening';
import { ownAnswers } from './papers/answers';
import { papers } from './papers/feature';
import { ownPapers } from './papers/ownPapers';
import { ownReports } from './papers/reports';
import { similarExercises } from './practice/similar';
import { timetable } from './timetable/feature';
import { unitChallenge } from './unitChallenge/feature';
import { wrongs } from './wrongs/feature';

/** What Dremo consists of. */
export const features = [
  entrance,
  signIn(),
  passwordReset(),
  registration({ invitedTitle: '注册PluvoAPP送你优惠券' }),
  welcome(() => import('./WelcomeScreen.vue')),
  home,
  timetable,
  tablet,
  textbookCourse,
  unitChallenge,
  mathCourse,
  strengthening(ownStrengthening),
  pointRecords,
  chapterTests,
  papers,
  examPapers(ownPapers),
  testAnswers(ownAnswers),
  selfScoring,
  paperReports(ownReports),
  practice(),
  similarPractice,
  wrongs,
  wrongDetail({ practice: similarExercises }),
  buying,
  orders({}),
  invitation(),
  ownTutor(),
  ranking,
  wallet,
  profile(),
  ownTests,
  favourites(),
  messageCentre,
  coupon,
  update,
  postalAddress,
  liveCourse(liveWithPluvo),
  liveCourseWork,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    dremo: (typeof features)[number]['states'];
  }
}
