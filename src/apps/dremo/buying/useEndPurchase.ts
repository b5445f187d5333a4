import { useNavigation, useScreenNavigation, visitAgain } from '@/core/navigation';

/**
 * Returns a function that goes back `count` screens once a course is unlocked. If the pupil has already gone
 * back, it refreshes the screen, so that it no longer offers the course.
 */
export function useEndPurchase() {
  const navigation = useNavigation();
  const { isHere, back } = useScreenNavigation();
  const own = navigation.current!;
  const offering = navigation.previous;

  return async (count = 1) => {
    if (isHere()) await back(count);
    // Leave a screen opened since alone, because this would pause its video.
    // The screen that offered the course may have a newer id, because an uncached screen is built again on return.
    else if (navigation.current!.id < own.id || navigation.state === offering) await visitAgain();
  };
}
