import type { Screens } from '@/core/navigation';
import { strengtheningOptions, type StrengtheningOptions } from './options';

const states = {
  'main.checkPoint': '/checkPoint?scheduleID',
  'main.tagListItem': '/tagListItem?id&title&scheduleID',
  'main.strengthenReport': '/strengthenReport?aeid&module',
} as const;

const screens: Screens<typeof states> = {
  'main.checkPoint': () => import('./AreaListScreen.vue'),
  'main.tagListItem': () => import('./PointListScreen.vue'),
  'main.strengthenReport': () => import('./RunReportScreen.vue'),
};

/** Feature for practising exam points (tested knowledge points) one at a time, as often as the pupil likes. */
export function strengthening(options: StrengtheningOptions) {
  strengtheningOptions.choose(options);
  return { states, screens };
}

const recordStates = { 'main.strengthenRecord': '/strengthenRecord?tagID&title&scheduleID' } as const;

const recordScreens: Screens<typeof recordStates> = { 'main.strengthenRecord': () => import('./RunListScreen.vue') };

/** The screen with an exam point's earlier practices. */
export const pointRecords = { states: recordStates, screens: recordScreens };
