import { useNavigation } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { getPassTip, type PassRequest } from './api';
import { openNext } from './openUnit';
import { passFollowing, type PassSet } from './passes';

/**
 * Shows the result of a "pass" (a set of exercises on one knowledge point). The pupil then
 * chooses to play on, to see the report, or to return to the chapter.
 */
export async function showPassResult({ aeid, title = '' }: PassSet, request: PassRequest) {
  const { go, back } = useNavigation();
  try {
    const tip = await usePrompt().loading.toOpen(getPassTip(aeid));
    const wish = await useOverlays().openSheet(() => import('./PassResult.vue'), { title, tip });
    if (wish === 'on') await openNext(passFollowing(tip, request), { replace: true });
    if (wish === 'report')
      await go('main.chapterReport', { aeid, infoData: JSON.stringify(request) }, { replace: true });
    if (wish === 'back') await back();
  } catch (error) {
    showFailure(error);
  }
}
