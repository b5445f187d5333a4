import { useLateRefresh, useScreenNavigation } from '@/core/navigation';

/**
 * Returns a function that goes back `count` screens once a course is unlocked. If the pupil has already gone
 * back, it refreshes the screen, so that it no longer offers the course.
 */
export function useEndPurchase() {
  const { isHere, back } = useScreenNavigation();
  const refresh = useLateRefresh();
  return (count = 1) => (isHere() ? back(count) : refresh());
}
