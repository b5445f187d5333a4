import { entrance } from '@/features/entrance/feature';
import { passwordReset } from '@/features/passwordReset/feature';
import { signIn } from '@/features/pupilSignIn/feature';
import { registration } from '@/features/registration/feature';
import { upcoming } from './upcoming';

/** What svapp consists of. */
export const features = [
  entrance,
  signIn({ app: 'Querlo·赢' }),
  passwordReset(),
  registration({ invitedTitle: '注册Querlo·赢' }),
  upcoming,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    svapp: (typeof features)[number]['states'];
  }
}
