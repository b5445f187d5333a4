import { link } from '@/core/navigation';
import type { ReviewCourseProfile } from '@/core/profile';
import { requestPV, useFamily } from '@/kits/pupil';

/** Parents look on: the selected child takes the course, in Pluvo. */
export const reviewCourse: ReviewCourseProfile = {
  request: requestPV,
  pupil: () => useFamily().childS?.uid,
  hasBought: () => Boolean(useFamily().childS?.isBuyCourse),
  offer: link('main.buyIntroduce'),
  comparedBy: 'beatUserRate',
};
