import { isStudied } from '@/ui/video/studied';
import type { ResourceView } from './types';

/** Minimum time for a document to count as read, in milliseconds. */
const readingTime = 30_000;

/**
 * True if the resource was open long enough to complete its study task. `elapsed` is that time in milliseconds, and
 * `seconds` is the media's length. Returns undefined for a video or recording of unknown length.
 */
export function isTaskDone(view: ResourceView | undefined, elapsed: number, seconds: number) {
  if (view === 'file') return elapsed >= readingTime || (seconds > 0 && isStudied(elapsed, seconds));
  return seconds > 0 ? isStudied(elapsed, seconds) : undefined;
}
