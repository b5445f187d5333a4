import type { Screens } from '@/core/navigation';

const states = {
  'main.systemSetting': '/systemSetting',
  'main.systemSettingOld': '/systemSettingOld',
} as const;

const screens: Screens<typeof states> = {
  'main.systemSetting': () => import('./SettingsScreen.vue'),
  'main.systemSettingOld': () => import('./UnmanagedSettingsScreen.vue'),
};

/** The settings of the maker's tablets, with a device manager that signs pupils in and without one. */
export const tablet = { states, screens };
