import { useUser } from '@/core/session';
import type { CourseName } from './products';

/** Marks the course as bought in the account, so that the review course opens at once and not only after the next sign-in. */
export function noteBought(course: CourseName) {
  const account = useUser();
  if (course !== 'scoreCourse' || !account.info) return;
  account.info.isBuyCourse = 1;
  account.saveUser();
}
