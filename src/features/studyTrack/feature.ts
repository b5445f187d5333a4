/*
 * Ties one state with three address parameters to a screen loaded on demand.
 */
import type { Screens } from '@/core/navigation';

const states = { 'main.stuStudyTrack': '/stuStudyTrack?uid&schoolTypeID&name' } as const;

const screens: Screens<typeof states> = { 'main.stuStudyTrack': () => import('./StudyTrackScreen.vue') };

export const studyTrack = { states, screens };
