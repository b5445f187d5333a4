import { link, type Link, type Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?reLogin' } as const;

const screens: Screens<typeof states> = { 'single.welcomePage': () => import('./WelcomeScreen.vue') };

const steps: Record<string, Link> = {
  '/findPWTwo': link('single.forgetPwd'),
  '/grade': link('single.setInfo'),
};

/** The app's first screen. A signed-in user is taken further automatically; others sign in or register. */
export const welcome = { states, screens, steps, uncached: ['single.welcomePage'] };
