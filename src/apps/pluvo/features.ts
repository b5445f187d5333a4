import { entrance } from '@/features/entrance/feature';
import { launcherSignIn } from '@/features/launcherSignIn/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { selfScoring, testAnswers } from '@/features/testReports/answersFeature';
import { welcome } from '@/features/welcome/feature';
import { home } from './home/feature';
import { ownAnswers } from './papers/answers';
import { papers } from './papers/feature';
import { upcoming } from './upcoming';

/** What Pluvo consists of. */
export const features = [
  entrance,
  signIn,
  launcherSignIn,
  welcome(() => import('./WelcomeScreen.vue')),
  home,
  papers,
  testAnswers(ownAnswers),
  selfScoring,
  upcoming,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    pluvo: (typeof features)[number]['states'];
  }
}
