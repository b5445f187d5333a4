import { onScopeDispose, watchEffect } from 'vue';
import { BackPriority, holdBackButton, useIsOnTop, useNavigation } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';

interface Question {
  body: string;
  leave?: string;
  stay: string;
  /** What is given up by leaving goes here. */
  giveUp?: () => unknown;
  /** How a view that covers the screen goes away, and where it stands for the back key. */
  cover?: { close: () => void; priority: number };
}

/** Asks once before a screen, or a view that covers it, is left while something would be lost. The result leaves it, for the header. */
export function useLeaveGuard(isNeeded: () => boolean, { body, leave: leaveText = '离开', stay, giveUp, cover }: Question) {
  const isOnTop = useIsOnTop();
  const priority = cover?.priority ?? BackPriority.picker;
  let mayLeave = false;
  let question: Dialog | undefined;
  // What was on its way to be saved has been, and the screen has gone.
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
      body, backPriority: Math.max(priority, BackPriority.dialog),
      buttons: [{ text: leaveText, isDangerous: true, action: giveUpAndLeave }, { text: stay, isMain: true }],
    });
  }

  watchEffect((cleanUp) => {
    if (isOnTop() && (cover || isNeeded())) cleanUp(holdBackButton(priority, leave));
  });

  return leave;
}
