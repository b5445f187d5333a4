import type { ScreenLoader, Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?isParent' } as const;

/** Feature for the first screen of a new version, which shows the app's own `WelcomeSlides`. */
export const welcome = (screen: ScreenLoader) => ({ states, screens: { 'single.welcomePage': screen } satisfies Screens<typeof states> });
