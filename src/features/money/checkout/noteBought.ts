import { useUser } from '@/core/session';
import type { CourseName } from './products';

/**
 * Marks the score-raising course as bought in the stored account, so that the review course opens
 * at once instead of after the next sign-in. Does nothing for other courses.
 */
export function noteBought(course: CourseName) {
  const account = useUser();
  if (course !== 'scoreCourse' || !account.info) return;
  account.info.isBuyCourse = 1;
  account.saveUser();
}
