import { atPaths } from '@/core/navigation';
import { practice } from '@/features/academy/practice/feature';
import { wrongDetail } from '@/features/academy/wrongBook/detailFeature';
import { entrance } from '@/features/account/entrance/feature';
import { firstProfile } from '@/features/account/firstProfile/feature';
import { passwordReset } from '@/features/account/passwordReset/feature';
import { signIn } from '@/features/account/pupilSignIn/feature';
import { registration } from '@/features/account/registration/feature';
import { update } from '@/features/account/update/feature';
import { account } from './account/feature';
import { achievements } from './achievements/feature';
import { courseCard } from './courseCard/feature';
import { ownFavourites } from './favourites/feature';
import { home } from './home/feature';
import { letters } from './letters/feature';
import { photoMarking } from './photoMarking/feature';
import { plans } from './plans/feature';
import { points } from './points/feature';
import { ownPractice } from './practice/ownPractice';
import { records } from './records/feature';
import { review } from './review/feature';
import { plannedStrengthening } from './strengthening/feature';
import { tutor } from './tutor/feature';
import { welcome } from './welcome/feature';
import { firstPlace } from './welcome/firstPlace';
import { passwordRule, tellFreeDays } from './welcome/newAccount';
import { ownReset } from './welcome/ownReset';
import { wrongs } from './wrongs/feature';
import { similarExercises } from './wrongs/similar';

export const features = [
  entrance,
  atPaths(firstProfile(), { 'single.setInfo': '/finishInfo' }),
  signIn({ place: firstPlace, withoutCodes: true, missing: { account: '请输入账号', password: '请输入密码' } }),
  atPaths(passwordReset(ownReset), { 'single.forgetPwd': '/findPWOne', 'single.resetPwd': '/changePW' }),
  atPaths(
    registration({
      invitedTitle: '注册Querlo·赢',
      password: passwordRule,
      wrongAccount: '请输入正确的邮箱或手机号',
      registered: tellFreeDays,
      typesCode: true,
    }),
    { 'single.reg': '/register', 'single.reg1': '/setPassword' },
  ),
  welcome,
  home,
  points,
  practice(ownPractice),
  review,
  photoMarking,
  achievements,
  plannedStrengthening,
  wrongs,
  wrongDetail({ practice: similarExercises, takesReports: true }),
  ownFavourites,
  records,
  account,
  update,
  courseCard,
  plans,
  tutor,
  letters,
];

declare module '@/core/navigation/types' {
  interface AppStates {
    svapp: (typeof features)[number]['states'];
  }
}
