import { featureOptions } from '@/core/featureOptions';

export interface LiveCourseOptions {
  /** Asks anew whether the course is bought: that may have happened elsewhere meanwhile. */
  refreshPurchase?: () => Promise<void>;
  /** How its dates name the days: "星期" or "周". */
  weekdayWord: string;
  /** A task of the course that is a paper: answers it, or shows how it went. */
  openPaper: (paper: { isDone: boolean; answerExamID?: string | number; taskRecordID: string | number }) => void;
}

export const liveCourseOptions = featureOptions<LiveCourseOptions>();
