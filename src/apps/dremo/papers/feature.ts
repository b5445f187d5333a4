import type { Screens } from '@/core/navigation';

const states = {
  'main.do': '/do?examID&aeid&pAeid&tagID&type&exerData&sceneID&taskRecordID&subjectID&title&sync',
  'main.exerRecord': '/exerRecord',
} as const;

const screens: Screens<typeof states> = {
  'main.do': () => import('./PaperScreen.vue'),
  'main.exerRecord': () => import('./RecordsScreen.vue'),
};

/** The answer sheet for papers of all subjects, and the list of the pupil's past tests and practices. */
export const papers = { states, screens, uncached: ['main.do', 'main.exerRecord'] };
