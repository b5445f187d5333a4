import { ref, watchEffect } from 'vue';
import { BackPriority, holdBackButton, onScreenEnter, onScreenLeave, useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';

/** Asks once before the screen is left while something would be lost. The result leaves it, for the header. */
export function useLeaveGuard(isNeeded: () => boolean, { body, leave: leaveText = '离开', stay }: { body: string; leave?: string; stay: string }) {
  const isOnTop = ref(false);
  onScreenEnter(() => {
    isOnTop.value = true;
  });
  onScreenLeave(() => {
    isOnTop.value = false;
  });
  let mayLeave = false;

  function leaveNow() {
    mayLeave = true;
    void useNavigation().back();
  }

  function leave() {
    if (mayLeave || !isNeeded()) return leaveNow();
    usePrompt().open({ body, buttons: [{ text: leaveText, isDangerous: true, action: leaveNow }, { text: stay, isMain: true }] });
  }

  watchEffect((cleanUp) => {
    if (isOnTop.value && isNeeded()) cleanUp(holdBackButton(BackPriority.picker, leave));
  });

  return leave;
}
