import type { Screens } from '@/core/navigation';

const states = { 'main.app': '/app', 'main.systemSetting': '/systemSetting' } as const;

const screens: Screens<typeof states> = {
  'main.app': () => import('./AppListScreen.vue'),
  'main.systemSetting': () => import('./SettingsScreen.vue'),
};

/** What a managed tablet has besides. */
export const tablet = { states, screens };
