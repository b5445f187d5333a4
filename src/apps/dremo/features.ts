import { examPapers } from '@/features/academy/examPapers/feature';
import { favourites } from '@/features/academy/favourites/feature';
import { liveCourse } from '@/features/academy/liveCourse/feature';
import { liveCourseWork } from '@/features/academy/liveCourse/work/feature';
import { practice, similarPractice } from '@/features/academy/practice/feature';
import { ranking } from '@/features/academy/ranking/feature';
import { pointRecords, strengthening } from '@/features/academy/strengthening/feature';
import { studentTraces } from '@/features/academy/studentTraces/feature';
import { selfScoring, testAnswers } from '@/features/academy/testResults/answersFeature';
import { ownTests } from '@/features/academy/testResults/ownTestsFeature';
import { paperReports } from '@/features/academy/testResults/paperReportsFeature';
import { wrongDetail } from '@/features/academy/wrongBook/detailFeature';
import { entrance } from '@/features/account/entrance/feature';
import { firstProfile } from '@/features/account/firstProfile/feature';
import { placeByProfile } from '@/features/account/firstProfile/place';
import { firstSteps } from '@/features/account/firstSteps/feature';
import { invitation } from '@/features/account/invitation/feature';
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

export const features = [
  entrance,
  signIn({ place: placeByProfile }),
  firstSteps,
  firstProfile({ stages: [1, 2, 3] }),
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
  wrongDetail({ practice: similarExercises, practiceReplaces: true }),
  buying,
  orders({}),
  invitation(),
  ownTutor(),
  ranking,
  wallet,
  profile(),
  ownTests,
  studentTraces,
  favourites(),
  messageCentre,
  coupon,
  update,
  checkout,
  liveCourse(liveWithPluvo),
  liveCourseWork,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    dremo: (typeof features)[number]['states'];
  }
}
