import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce': '/buyIntroduce?type',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce': () => import('./CourseScreen.vue'),
};

export const courses = { states, screens };
