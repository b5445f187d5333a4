import type { Screens } from '@/core/navigation';

const states = { launcherLogin: '/launcherLogin?type' } as const;

const screens: Screens<typeof states> = {
  launcherLogin: () => import('./LauncherSignInScreen.vue'),
};

export const launcherSignIn = { states, screens, uncached: ['launcherLogin'] };
