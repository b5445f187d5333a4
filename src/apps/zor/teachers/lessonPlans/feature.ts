import type { Screens } from '@/core/navigation';

const states = {
  'main.lookLessons': '/lookLessons?view',
  'main.lookMyLessons': '/lookMyLessons',
  'main.lessonsDetail': '/lessonsDetail?title&id&index&type',
  'main.lessonsNotes': '/lessonsNotes?title',
  'main.prepareLessons': '/prepareLessons?type&id',
  'main.addPrepareSource': '/addPrepareSource?key&type&id',
  'main.addBlackboard': '/addBlackboard?id',
  'main.editBlackboard': '/editBlackboard?index&id',
} as const;

const screens: Screens<typeof states> = {
  'main.lookLessons': () => import('./PlanListScreen.vue'),
  'main.lookMyLessons': () => import('./OwnPlansScreen.vue'),
  'main.lessonsDetail': () => import('./PlanScreen.vue'),
  'main.lessonsNotes': () => import('./NotesScreen.vue'),
  'main.prepareLessons': () => import('./EditorScreen.vue'),
  'main.addPrepareSource': () => import('./SourceScreen.vue'),
  'main.addBlackboard': () => import('./BoardListScreen.vue'),
  'main.editBlackboard': () => import('./BoardEditorScreen.vue'),
};

/** Screens for viewing and writing lesson plans. */
export const lessonPlans = { states, screens };
