/*
 * Pairs two route names with their URL patterns and with functions that import each screen only
 * when called.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.weekPerform': '/weekPerform?uid',
  'main.weekPerformSend': '/weekPerformSend?uid',
} as const;

const screens: Screens<typeof states> = {
  'main.weekPerform': () => import('./AppraisalsScreen.vue'),
  'main.weekPerformSend': () => import('./AppraisalFormScreen.vue'),
};

export const appraisals = { states, screens };
