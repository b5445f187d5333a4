import { onScopeDispose } from 'vue';
import { useNavigation } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';
import type { useDraft } from './useDraft';

interface Question {
  body: string;
  leave?: string;
  stay: string;
  /** Called when the user confirms leaving, to discard the unsaved content. */
  giveUp?: () => unknown;
  /** The draft of the unsaved content, which is discarded likewise. While it is being sent, the user may leave without being asked. */
  draft?: Pick<ReturnType<typeof useDraft>, 'forget' | 'isSending'>;
  /** Closes the guarded overlay. Omit it to guard a screen. */
  close?: () => void;
}

/**
 * Asks for confirmation before a screen or overlay is left while `isNeeded()` is true.
 * Returns the `leave` function for the header's `@back`.
 */
export function useLeaveGuard(
  isNeeded: () => boolean,
  { body, leave: leaveText = '离开', stay, giveUp, draft, close }: Question,
) {
  const mustAsk = () => isNeeded() && !draft?.isSending();
  let mayLeave = false;
  let question: Dialog | undefined;
  // Close the dialog if the screen goes away meanwhile, for example because a pending save has finished.
  onScopeDispose(() => question?.close());

  function leaveNow() {
    mayLeave = true;
    if (close) close();
    else void useNavigation().back();
  }

  function leave() {
    if (mayLeave || !mustAsk()) return leaveNow();
    const giveUpAndLeave = () => {
      void giveUp?.();
      void draft?.forget();
      leaveNow();
    };
    question = usePrompt().open({
      body,
      buttons: [
        { text: leaveText, isDangerous: true, action: giveUpAndLeave },
        { text: stay, isMain: true },
      ],
    });
  }

  return leave;
}
