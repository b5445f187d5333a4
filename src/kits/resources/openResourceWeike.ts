import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { openSharePlayer } from './openResource';
import type { ResourceRecord } from './types';

/** Plays a course of short videos, from `weiKeId` on. Resolves once it is closed. */
export const $openResourceWeike = (options: { courseId: string | number; weiKeId?: string | number }, record: ResourceRecord) =>
  (record.swlid
    ? openSharePlayer({ lesson: record, record }, BackPriority.lessonPlayer)
    : useOverlays().open(() => import('./CourseViewer.vue'), { ...options, record }, BackPriority.lessonPlayer));
