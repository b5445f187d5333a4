import { link, type Link, type Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?reLogin' } as const;

const screens: Screens<typeof states> = { 'single.welcomePage': () => import('./WelcomeScreen.vue') };

const steps: Record<string, Link> = {
  '/findPWTwo': link('single.forgetPwd'),
  '/grade': link('single.setInfo'),
};

/** Where the app begins: whoever is still signed in gets on from here, others sign in or register. */
export const welcome = { states, screens, steps, uncached: ['single.welcomePage'] };
