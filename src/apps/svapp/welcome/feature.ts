import type { Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?reLogin' } as const;

const screens: Screens<typeof states> = { 'single.welcomePage': () => import('./WelcomeScreen.vue') };

/** Where the app begins: whoever is still signed in gets on from here, others sign in or register. */
export const welcome = { states, screens, uncached: ['single.welcomePage'] };
