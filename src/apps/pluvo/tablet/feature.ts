import type { Screens } from '@/core/navigation';

const states = {
  'main.systemSetting': '/systemSetting',
  'main.systemSettingOld': '/systemSettingOld',
} as const;

const screens: Screens<typeof states> = {
  'main.systemSetting': () => import('./SettingsScreen.vue'),
  'main.systemSettingOld': () => import('./UnmanagedSettingsScreen.vue'),
};

/** Settings screens for the maker's tablets: one for tablets whose device manager signs pupils in, one for those without. */
export const tablet = { states, screens };
