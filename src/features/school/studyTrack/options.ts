import { featureOptions } from '@/core/featureOptions';

export interface StudyTrackOptions {
  /** If true, the period filter also offers the last two and six months. */
  withMonths?: boolean;
  /** Set if the platform supplies only the comparison with the class: no count of wrong answers and no links to single tests. */
  isBrief?: boolean;
}

export const studyTrackOptions = featureOptions<StudyTrackOptions>();
