import { handOver } from '@/core/storage';
import type { ID } from '@/core/requests';
import type { LessonDetail } from '@/features/academy/microLessons/api';

/** The micro lesson that a teacher is about to give to classes. */
export const pushedLesson = handOver<LessonDetail & { id: ID }>();
