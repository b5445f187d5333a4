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

/** What parents and teachers write to each other about a pupil's conduct. */
export function appraisals(options: AppraisalsOptions = {}) {
  appraisalsOptions.choose(options);
  return { states, screens };
}
