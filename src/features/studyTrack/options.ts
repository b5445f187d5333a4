import { featureOptions } from '@/core/featureOptions';

export interface StudyTrackOptions {
  /** It also reaches back two and six months. */
  withMonths?: boolean;
}

export const studyTrackOptions = featureOptions<StudyTrackOptions>();
