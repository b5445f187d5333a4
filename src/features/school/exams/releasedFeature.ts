import type { Screens } from '@/core/navigation';

const states = { 'main.examInfo': '/examInfo?uid&title&examinationID&status' } as const;

const screens: Screens<typeof states> = { 'main.examInfo': () => import('./ExamScreen.vue') };

/** An exam as far as its school has published it, with papers that are answered online. */
export const releasedExam = { states, screens };
