import type { Screens } from '@/core/navigation';

const states = {
  'main.systemSetting': '/systemSetting',
  'main.systemSettingOld': '/systemSettingOld',
} as const;

const screens: Screens<typeof states> = {
  'main.systemSetting': () => import('./SettingsScreen.vue'),
  'main.systemSettingOld': () => import('./UnmanagedSettingsScreen.vue'),
};

/** Settings screens for the maker's tablets: one for tablets with a device manager that signs pupils in, and one for tablets without it. */
export const tablet = { states, screens };
