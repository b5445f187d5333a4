import type { Screens } from '@/core/navigation';

const states = {
  'main.examRecordDetail': '/examRecordDetail?examinationRecordID&aeid&subjectID&subject&subjectName',
} as const;

const screens: Screens<typeof states> = {
  'main.examRecordDetail': () => import('./ExamAnalysisScreen.vue'),
};

export const examAnalysis = { states, screens, uncached: ['main.examRecordDetail'] };
