import { BackPriority, useBackButton, useParams, useWayOn } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { profileOptions } from './options';

/** For screens whose change can be mandatory (the `force` parameter): going back is then blocked until the change succeeds. */
export function useForced() {
  const wayOn = useWayOn();
  const isForced = Boolean(useParams<'force'>().force);
  if (isForced) useBackButton(BackPriority.picker, () => {});

  async function succeed() {
    usePrompt().showTip(profileOptions.chosen.changedTip ?? '设置成功');
    await wayOn.back();
  }

  return { isForced, succeed };
}
