import { entrance } from '@/features/entrance/feature';
import { passwordReset } from '@/features/passwordReset/feature';
import { practice } from '@/features/practice/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { registration } from '@/features/registration/feature';
import { courseCard } from './courseCard/feature';
import { points } from './points/feature';
import { analyses } from './practice/feature';
import { ownPractice } from './practice/ownPractice';
import { upcoming } from './upcoming';

/** What svapp consists of. */
export const features = [
  entrance,
  signIn({ app: 'Querlo·赢' }),
  passwordReset(),
  registration({ invitedTitle: '注册Querlo·赢' }),
  points,
  practice(ownPractice),
  analyses,
  courseCard,
  upcoming,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    svapp: (typeof features)[number]['states'];
  }
}
