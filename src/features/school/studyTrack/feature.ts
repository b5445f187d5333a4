import type { Screens } from '@/core/navigation';
import { studyTrackOptions, type StudyTrackOptions } from './options';

const states = { 'main.stuStudyTrack': '/stuStudyTrack?uid&schoolTypeID&name' } as const;

const screens: Screens<typeof states> = { 'main.stuStudyTrack': () => import('./StudyTrackScreen.vue') };

/** The study track: a screen that shows a pupil's progress over time, compared with the class. */
export function studyTrack(options: StudyTrackOptions = {}) {
  studyTrackOptions.choose(options);
  return { states, screens };
}
