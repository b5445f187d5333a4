import { untilSignOut } from '@/core/storage';
import type { ID } from '@/core/requests';
import type { LessonDetail } from '@/features/academy/microLessons/api';

/** Passes the chosen micro-lesson to the screen that assigns it to classes. */
export const pushedLesson = untilSignOut<LessonDetail & { id: ID }>();
