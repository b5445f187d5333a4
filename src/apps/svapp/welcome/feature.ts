import { link, type Link, type Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?reLogin' } as const;

const screens: Screens<typeof states> = { 'single.welcomePage': () => import('./WelcomeScreen.vue') };

const steps: Record<string, Link> = {
  '/findPWTwo': link('single.forgetPwd'),
  '/grade': link('single.setInfo'),
};

/** The app's first screen, with buttons to sign in or register. A user with a stored session is signed in automatically. */
export const welcome = { states, screens, steps, uncached: ['single.welcomePage'] };
