import { isStudied } from '@/ui/video/studied';
import type { ResourceView } from './types';

/** Reading a document takes at least this long. */
const readingTime = 30_000;

/** Whether a visit was long enough for a study task; undefined where no length is known to judge by. */
export function isTaskDone(view: ResourceView | undefined, elapsed: number, seconds: number) {
  if (view === 'file') return elapsed >= readingTime || (seconds > 0 && isStudied(elapsed, seconds));
  return seconds > 0 ? isStudied(elapsed, seconds) : undefined;
}
