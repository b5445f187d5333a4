import { useBackButton, useParams, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { profileOptions } from './options';

/**
 * For screens where a change, such as a new password, can be mandatory. If the `force` parameter is set,
 * blocks the back button. Call `succeed` after the change to show a toast and leave.
 */
export function useForced() {
  const screenNavigation = useScreenNavigation();
  const isForced = Boolean(useParams<'force'>().force);
  if (isForced) useBackButton();

  async function succeed() {
    usePrompt().showTip(profileOptions.chosen.changedTip ?? '设置成功');
    await screenNavigation.back();
  }

  return { isForced, succeed };
}
