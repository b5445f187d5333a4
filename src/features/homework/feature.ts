/*
 * Maps four homework routes to their URL patterns and to screens that are imported on demand.
 */
import type { Screens } from '@/core/navigation';

/**
 * Parameter names are case-sensitive: the detail route spells it `assignmentId`, the talk route
 * `assignmentID`.
 */
const states = {
  'main.homework': '/homework?uid&schoolTypeID',
  'main.homeworkAll': '/homeworkAll?uid&schoolTypeID&type',
  'main.homeworkDetail': '/homeworkDetail?assignmentId&name&uid',
  'main.homeworkTalk': '/homeworkTalk?assignmentID&classID&type',
} as const;

const screens: Screens<typeof states> = {
  'main.homework': () => import('./OpenHomeworkScreen.vue'),
  'main.homeworkAll': () => import('./AllHomeworkScreen.vue'),
  'main.homeworkDetail': () => import('./HomeworkScreen.vue'),
  'main.homeworkTalk': () => import('./QuestionsScreen.vue'),
};

export const homework = { states, screens };
