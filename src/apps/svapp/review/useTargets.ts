import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { chooseOption } from '@/ui/choices/chooseOption';
import { currentChapter } from './chapter';
import { getTargets, setTarget } from './tasks';

/**
 * Returns a function that lets the pupil switch to another study target (course). After the switch, it calls `goOn` if
 * given, and otherwise opens the new target's chapter list. Call `useTargets` in a screen's setup.
 */
export function useTargets() {
  const screenNavigation = useScreenNavigation();
  const { loading, showTip } = usePrompt();
  /** True after a failed switch. The platform may have switched all the same, so let the pupil choose its present target too. */
  let hasFailed = false;

  return async (goOn?: () => unknown) => {
    try {
      const targets = await loading.toOpen(getTargets());
      if (!screenNavigation.isHere()) return;
      if (targets.length < 2) return showTip('没有其他可切换的任务');
      const present = targets.find(({ current }) => current)?.scheduleID;
      const options = targets.map(({ scheduleID, name, subName }) => ({
        id: scheduleID,
        name: subName ? `${name}（${subName}）` : name,
      }));
      const chosen = await chooseOption('切换导师任务', options, present);
      if (!chosen || (chosen.id === present && !hasFailed)) return;
      hasFailed = true;
      await loading.during(setTarget(chosen.id));
      hasFailed = false;
      currentChapter.value = undefined;
      if (goOn) await goOn();
      else await screenNavigation.go('main.changeSection');
    } catch (error) {
      showFailure(error);
    }
  };
}
