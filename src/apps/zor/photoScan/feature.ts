import type { Screens } from '@/core/navigation';

const states = { 'main.stuHomeworkCamera': '/stuHomeworkCamera?src&classId&itemId&examID&examTitle' } as const;

const screens: Screens<typeof states> = { 'main.stuHomeworkCamera': () => import('./PhotoScreen.vue') };

/** Screen for photographing printed answer sheets and sending them. */
export const photoScan = { states, screens };
