import { featureOptions } from '@/core/featureOptions';

export interface StudyTrackOptions {
  /** If true, the period filter also offers the last two and six months. */
  withMonths?: boolean;
  /**
   * If true, shows a shorter version for servers that supply less data. It has fewer figures
   * (such as no count of wrong answers) and no list of single tests.
   */
  isBrief?: boolean;
  /** If true, a tapped test also shows how many students took it. */
  countsStudents?: boolean;
  /** If true, the period "昨天" (yesterday) includes today's tests. */
  yesterdayEndsNow?: boolean;
}

export const studyTrackOptions = featureOptions<StudyTrackOptions>({});
