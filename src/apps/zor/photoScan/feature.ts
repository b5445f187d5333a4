import type { Screens } from '@/core/navigation';

const states = { 'main.stuHomeworkCamera': '/stuHomeworkCamera?src&classId&itemId&examID&examTitle' } as const;

const screens: Screens<typeof states> = { 'main.stuHomeworkCamera': () => import('./PhotoScreen.vue') };

/** Printed answer sheets are photographed and sent. */
export const photoScan = { states, screens };
