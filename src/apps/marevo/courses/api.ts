import { goods, type CourseName } from '@/features/checkout/products';
import { requestPV } from '@/kits/pupil';

/** The selected child takes up a course for free. */
export const joinCourse = (course: CourseName) =>
  requestPV.post('user/joinProduct', { itemID: goods[course].joinID });
