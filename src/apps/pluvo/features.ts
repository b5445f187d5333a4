import { entrance } from '@/features/entrance/feature';
import { launcherSignIn } from '@/features/launcherSignIn/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { selfScoring, testAnswers } from '@/features/testReports/answersFeature';
import { home } from './home/feature';
import { ownAnswers } from './papers/answers';
import { papers } from './papers/feature';
import { upcoming } from './upcoming';
import { welcome } from './welcome/feature';

/** What Pluvo consists of. */
export const features = [
  entrance,
  signIn,
  launcherSignIn,
  welcome,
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
