import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailureOrOffer } from '@/kits/pupil';

/**
 * Returns a function that waits for a request behind the loading indicator, then calls `next` with the reply, unless the user has
 * pressed back or left the screen. To begin a test or practice, call it twice: the first request checks whether it is finished,
 * because the screen's data may be out of date, and only the second one begins it. Call `useBegin` in a screen's setup.
 */
export function useBegin() {
  const { isHere } = useScreenNavigation();
  return async <Reply>(request: Promise<Reply>, next: (reply: Reply) => unknown) => {
    try {
      const reply = await usePrompt().loading.toOpen(request);
      if (isHere()) await next(reply);
    } catch (error) {
      await showFailureOrOffer(error);
    }
  };
}
