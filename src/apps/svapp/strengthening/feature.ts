import type { Screens } from '@/core/navigation';
import { strengthening } from '@/features/academy/strengthening/feature';
import { ownStrengthening } from './ownStrengthening';

const shared = strengthening(ownStrengthening);

const states = {
  ...shared.states,
  'main.checkPoint': '/firstPoint?scheduleID',
  'main.tagListItem': '/secPoint?id&title&scheduleID',
  'main.strengthenHome': '/strengthenHome',
  'main.createPlan': '/createPlan?scheduleID',
} as const;

const screens: Screens<typeof states> = {
  ...shared.screens,
  'main.strengthenHome': () => import('./PlanHomeScreen.vue'),
  'main.createPlan': () => import('./PlanScreen.vue'),
  'main.strengthenReport': () => import('./ReportScreen.vue'),
};

/** Screens for practising the knowledge points of the pupil's school stage one by one, and for making a study plan. */
export const plannedStrengthening = { states, screens };
