import { featureOptions } from '@/core/featureOptions';
import type { RequestService } from '@/core/requests';
import type { AppraisalTexts } from './texts';

export interface AppraisalsOptions {
  /** Page size. */
  length?: number;
  texts?: AppraisalTexts;
  /**
   * Returns the service that lists a parent's appraisals, whichever child is selected. If it is
   * omitted or returns undefined, the selected child's classroom lists them.
   */
  parentService?: () => RequestService | undefined;
}

export const appraisalsOptions = featureOptions<AppraisalsOptions>();
