/*
 * Maps four routes to two screens, which are loaded on first use.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.resource': '/resource?type&id&tagID',
  'main.topResource': '/topResource?type&id',
  'main.chapter': '/chapter?type&id',
  'main.knowledge': '/knowledge?type&id',
} as const;

/**
 * Serves two states, so the screen has to tell them apart by the route.
 */
const list = () => import('./LessonListScreen.vue');
const points = () => import('./PointScreen.vue');

const screens: Screens<typeof states> = {
  'main.resource': list,
  'main.topResource': list,
  'main.chapter': points,
  'main.knowledge': points,
};

/** Screens that list micro-lessons by textbook chapter or by knowledge point. */
export const lessons = { states, screens };
