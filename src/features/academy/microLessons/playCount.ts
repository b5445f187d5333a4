import type { ID } from '@/core/requests';
import { countLessonPlay, type LessonDetail } from './api';

/** Returns a function to call whenever the video starts. It reports one play to the server, and does nothing once that has succeeded. */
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
