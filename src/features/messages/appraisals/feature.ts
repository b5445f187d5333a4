import type { Screens } from '@/core/navigation';
import { appraisalsOptions, type AppraisalsOptions } from './options';

const states = {
  'main.weekPerform': '/weekPerform?uid',
  'main.weekPerformSend': '/weekPerformSend?uid',
} as const;

const screens: Screens<typeof states> = {
  'main.weekPerform': () => import('./AppraisalsScreen.vue'),
  'main.weekPerformSend': () => import('./AppraisalFormScreen.vue'),
};

/** Feature for appraisals of a pupil's conduct, exchanged between parents and teachers. */
export function appraisals(options: AppraisalsOptions = {}) {
  appraisalsOptions.choose(options);
  return { states, screens };
}
