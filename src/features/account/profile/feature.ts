import type { Screens } from '@/core/navigation';
import { profileOptions, type ProfileOptions } from './options';

const states = {
  'main.mineInfo': '/mineInfo',
  'main.setName': '/setName?type',
  'main.school': '/school?area&areaName',
  'main.parentInfo': '/parentInfo',
  'main.mineSetting': '/mineSetting',
  'main.setPwd': '/setPwd?force',
  'main.setEmailOrPhone': '/setEmailOrPhone?type&force',
} as const;

const screens: Screens<typeof states> = {
  'main.mineInfo': () => import('./ProfileScreen.vue'),
  'main.setName': () => import('./NameScreen.vue'),
  'main.school': () => import('./SchoolScreen.vue'),
  'main.parentInfo': () => import('./ParentsScreen.vue'),
  'main.mineSetting': () => import('./SecurityScreen.vue'),
  'main.setPwd': () => import('./PasswordScreen.vue'),
  'main.setEmailOrPhone': () => import('./ContactScreen.vue'),
};

/** Feature for a pupil's or teacher's profile and security settings. */
export function profile(options: ProfileOptions = {}) {
  profileOptions.choose(options);
  return { states, screens };
}
