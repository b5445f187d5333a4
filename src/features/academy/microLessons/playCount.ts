import type { ID } from '@/core/requests';
import { countLessonPlay, type LessonDetail } from './api';

/** Tells the platform that a lesson is played: once for as long as its page lives. */
export function usePlayCount(id: ID, lesson: () => LessonDetail | undefined) {
  let isCounted = false;

  return async function played() {
    if (isCounted) return;
    isCounted = true;
    try {
      await countLessonPlay(id);
      lesson()!.playNum++;
    } catch {
      // The next start of the video tries again.
      isCounted = false;
    }
  };
}
