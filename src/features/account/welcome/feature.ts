import type { ScreenLoader, Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?isParent' } as const;

/** What a new version shows first: the app's own `WelcomeSlides`. */
export const welcome = (screen: ScreenLoader) => ({ states, screens: { 'single.welcomePage': screen } satisfies Screens<typeof states> });
