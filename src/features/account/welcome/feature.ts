import type { ScreenLoader, Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage?isParent' } as const;

/** Feature for the welcome screen that each new version shows once. `screen` is the app's own screen, built from `WelcomeSlides`. */
export const welcome = (screen: ScreenLoader) => ({
  states,
  screens: { 'single.welcomePage': screen } satisfies Screens<typeof states>,
});
