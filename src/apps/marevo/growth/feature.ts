/*
 * Declares the growth screens' routes and loaders; `Screens<typeof states>` ties the loaders to
 * the route names, and each dynamic import defers loading its screen.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.observationDetail': '/observationDetail?id',
  'main.selfReporting': '/selfReporting?observationID',
  'main.joinGrowGroups': '/joinGrowGroups',
} as const;

const screens: Screens<typeof states> = {
  'main.observationDetail': () => import('./ObservationScreen.vue'),
  'main.selfReporting': () => import('./ReportScreen.vue'),
  'main.joinGrowGroups': () => import('./JoinClubScreen.vue'),
};

export const growth = { states, screens };
