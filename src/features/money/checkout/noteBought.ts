import { useUser } from '@/core/session';
import type { CourseName } from './products';

/** The review course opens at once, not only after the next sign-in. */
export function noteBought(course: CourseName) {
  const account = useUser();
  if (course !== 'scoreCourse' || !account.info) return;
  account.info.isBuyCourse = 1;
  account.saveUser();
}
