import type { ScreenLoader } from '@/core/navigation/types';
import StartScreen from './start/StartScreen.vue';

/** Where each screen lives. Its script is loaded when the screen is first entered. */
export const JS_CONFIG = {
  // Every start begins here: it comes with the app.
  initCtrl: async () => ({ default: StartScreen }),
  selectLoginCtrl: () => import('./start/ServerChooser.vue'),
  loginCtrl: () => import('./signIn/SignInScreen.vue'),
  welcomePageCtrl: () => import('./welcome/WelcomeScreen.vue'),
  phoneLogin: () => import('./signIn/PhoneCodeScreen.vue'),
  setPwdCtrl: () => import('./password/SetPasswordScreen.vue'),
  resetChildrenPwdCtrl: () => import('./password/ChildPasswordScreen.vue'),
  homeCtrl: () => import('./home/HomeScreen.vue'),
  hasChild: () => import('./addChild/AddChildScreen.vue'),
} satisfies Record<string, ScreenLoader>;

export type ScreenKey = keyof typeof JS_CONFIG;
