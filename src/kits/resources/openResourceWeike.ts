import { useOverlays } from '@/core/overlays';
import { openSharePlayer } from './openResource';
import type { LessonCourse } from './courses';
import type { ResourceRecord } from './types';

interface PlayedCourse {
  courseId?: string | number;
  /** Id of the section to play first; by default the course's first one. */
  weiKeId?: string | number;
  /** The course's lessons, if they are already loaded. */
  course?: LessonCourse;
}

/** Plays a course of short videos, from `weiKeId` on. Resolves once it is closed. */
export const $openResourceWeike = (options: PlayedCourse, record: ResourceRecord) =>
  record.swlid
    ? openSharePlayer({ lesson: record, record })
    : useOverlays().open(() => import('./CourseViewer.vue'), { ...options, record });
