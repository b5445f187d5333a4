import { onScopeDispose, watchEffect } from 'vue';
import { BackPriority, holdBackButton, useIsOnTop, useNavigation } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';

interface Question {
  body: string;
  leave?: string;
  stay: string;
  /** Called when the user confirms leaving, to discard the unsaved content. */
  giveUp?: () => unknown;
  /** Set this if an overlay is guarded instead of a screen. It holds the overlay's close function and its back key priority. */
  cover?: { close: () => void; priority: number };
}

/**
 * Asks for confirmation before a screen or overlay is left while `isNeeded()` is true.
 * Returns the `leave` function for the header's back button.
 */
export function useLeaveGuard(
  isNeeded: () => boolean,
  { body, leave: leaveText = '离开', stay, giveUp, cover }: Question,
) {
  const isOnTop = useIsOnTop();
  const priority = cover?.priority ?? BackPriority.picker;
  let mayLeave = false;
  let question: Dialog | undefined;
  // Close the dialog if the screen goes away meanwhile, for example because a pending save has finished.
  onScopeDispose(() => question?.close());

  function leaveNow() {
    mayLeave = true;
    if (cover) cover.close();
    else void useNavigation().back();
  }

  function leave() {
    if (mayLeave || !isNeeded()) return leaveNow();
    const giveUpAndLeave = () => {
      void giveUp?.();
      leaveNow();
    };
    question = usePrompt().open({
      body,
      backPriority: Math.max(priority, BackPriority.dialog),
      buttons: [
        { text: leaveText, isDangerous: true, action: giveUpAndLeave },
        { text: stay, isMain: true },
      ],
    });
  }

  watchEffect((cleanUp) => {
    if (isOnTop() && (cover || isNeeded())) cleanUp(holdBackButton(priority, leave));
  });

  return leave;
}
