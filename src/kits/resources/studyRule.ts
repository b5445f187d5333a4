import { isStudied } from '@/ui/video/studied';
import type { ResourceView } from './types';

/** Minimum time for a document to count as read, in milliseconds. */
const readingTime = 30_000;

/** True if a visit was long enough to complete a study task; undefined if the media's length is unknown. */
export function isTaskDone(view: ResourceView | undefined, elapsed: number, seconds: number) {
  if (view === 'file') return elapsed >= readingTime || (seconds > 0 && isStudied(elapsed, seconds));
  return seconds > 0 ? isStudied(elapsed, seconds) : undefined;
}
