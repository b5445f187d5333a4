import { noteBought } from '../checkout/noteBought';
import { getCourseFlags } from './api';

/** Loads whether the score-raising course is bought, because a parent may have bought it since the pupil signed in. */
export async function refreshPurchase() {
  const { buyStat } = await getCourseFlags();
  if (buyStat.scoreCourse) noteBought('scoreCourse');
}
