import type { ID } from '@/core/requests';
import { countLessonPlay, type LessonDetail } from './api';

/** Returns a function that reports a play of the lesson to the server, at most once per screen. */
export function usePlayCount(id: ID, lesson: () => LessonDetail | undefined) {
  let isCounted = false;

  return async function played() {
    if (isCounted) return;
    isCounted = true;
    try {
      await countLessonPlay(id);
      lesson()!.playNum++;
    } catch {
      // Retry when the video next starts.
      isCounted = false;
    }
  };
}
