import { featureOptions } from '@/core/featureOptions';
import type { AppraisalTexts } from './texts';

export interface AppraisalsOptions {
  /** Page size. */
  length?: number;
  texts?: AppraisalTexts;
}

export const appraisalsOptions = featureOptions<AppraisalsOptions>();
