import type { Screens } from '@/core/navigation';

const states = { 'main.examInfo': '/stuExamInfo?uid&title&examinationID&status&msg' } as const;

const screens: Screens<typeof states> = { 'main.examInfo': () => import('./ExamScreen.vue') };

export const markedExam = { states, screens };
