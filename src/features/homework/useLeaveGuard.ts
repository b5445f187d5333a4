import { ref, watchEffect } from 'vue';
import { BackPriority, holdBackButton, onScreenEnter, onScreenLeave, useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';

/** Asks once before the screen is left while finished tasks are still on their way. The result leaves it, for the header. */
export function useLeaveGuard(isWaiting: () => boolean) {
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
    if (mayLeave || !isWaiting()) return leaveNow();
    usePrompt().open({
      body: '还有学习任务完成状态尚未提交成功，离开可能会丢失完成状态。',
      buttons: [{ text: '离开', isDangerous: true, action: leaveNow }, { text: '再等等', isMain: true }],
    });
  }

  watchEffect((cleanUp) => {
    if (isOnTop.value && isWaiting()) cleanUp(holdBackButton(BackPriority.picker, leave));
  });

  return leave;
}
