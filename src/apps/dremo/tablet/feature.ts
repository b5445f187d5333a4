import type { Screens } from '@/core/navigation';

const states = { 'main.app': '/app', 'main.systemSetting': '/systemSetting' } as const;

const screens: Screens<typeof states> = {
  'main.app': () => import('./AppListScreen.vue'),
  'main.systemSetting': () => import('./SettingsScreen.vue'),
};

/** Extra screens on a managed tablet: the app list and the system settings. */
export const tablet = { states, screens };
