import { featureOptions } from '@/core/featureOptions';
import type { AppraisalTexts } from './texts';

export interface AppraisalsOptions {
  /** How many come at a time. */
  length?: number;
  texts?: AppraisalTexts;
}

export const appraisalsOptions = featureOptions<AppraisalsOptions>();
