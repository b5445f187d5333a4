import { BackPriority, useBackButton, useParams, useWayOn } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { profileOptions } from './options';

/** A change that may be demanded: then nothing but its success leads back. */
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
