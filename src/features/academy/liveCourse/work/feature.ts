import type { Screens } from '@/core/navigation';

const states = {
  'main.live': '/live',
  'main.taskDetail': '/taskDetail?title&id',
  'main.video': '/video',
} as const;

const screens: Screens<typeof states> = {
  'main.live': () => import('../LiveCourseScreen.vue'),
  'main.taskDetail': () => import('./SectionScreen.vue'),
  'main.video': () => import('./RecordingScreen.vue'),
};

/** The live course's screens for pupils, who can do its tasks and comment on its lessons. */
export const liveCourseWork = { states, screens, uncached: ['main.taskDetail'] };
