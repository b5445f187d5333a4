import type { Screens } from '@/core/navigation';

const states = { 'main.examInfo': '/examInfo?uid&title&examinationID&status' } as const;

const screens: Screens<typeof states> = { 'main.examInfo': () => import('./ExamScreen.vue') };

/**
 * Feature with the screen for a single exam. It shows the results that the school
 * has published, and opens papers that are answered online.
 */
export const releasedExam = { states, screens };
