import { featureOptions } from '@/core/featureOptions';

export interface StudyTrackOptions {
  /** It also reaches back two and six months. */
  withMonths?: boolean;
  /** The platform tells only how the pupil stands beside the class: no wrong answers, and no way to each test. */
  isBrief?: boolean;
}

export const studyTrackOptions = featureOptions<StudyTrackOptions>();
