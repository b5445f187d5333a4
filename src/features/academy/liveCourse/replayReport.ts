import { onScopeDispose } from 'vue';
import { isStudied } from '@/ui/video/studied';
import { reportReplay, type LiveLesson } from './api';

const pace = 2000;

/** Reports a recording as watched once it has been open for half its length, retrying until the request succeeds. */
export function useReplayReport(lesson: LiveLesson) {
  const duration = lesson.review?.duration;
  if (duration === undefined) return;
  const start = Date.now();
  let isSending = false;

  async function tick() {
    const elapsed = Date.now() - start;
    if (isSending || !isStudied(elapsed, duration!)) return;
    isSending = true;
    try {
      await reportReplay(lesson.id, elapsed);
      lesson.finishStatus = true;
      clearInterval(timer);
    } catch {
      /* The next tick tries again. */
    } finally {
      isSending = false;
    }
  }

  const timer = setInterval(tick, pace);
  onScopeDispose(() => clearInterval(timer));
}
