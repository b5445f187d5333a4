import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { requestSV, type ID, type RequestService } from '@/core/requests';
import { canPay } from '@/device/payment';
import type { Page } from '@/ui/frame/usePage';
import { tellWhereToPay } from '../checkout/whereToPay';

/** Returns the membership screen's two actions: `takeFreeMonth` and `order`. */
export function waysIn(page: Pick<Page, 'reload'>, isMember: () => boolean) {
  return {
    /**
     * Activates the pupil's free month. A failed request is ignored if the reloaded data
     * shows a membership, because only the reply may have been lost.
     */
    async takeFreeMonth(uid: ID | undefined, text: string, request: RequestService<'SV_HOST'> = requestSV) {
      const failure = await request.jsonp('order/activationTrevinCourse', { uid }).then(
        () => undefined,
        (error) => error,
      );
      await page.reload();
      if (failure && !isMember()) throw failure;
      await usePrompt().alert({ body: `哇哦，恭喜您！${text}`, ok: '知道了' });
    },

    /**
     * Reloads the membership and opens the checkout. Stays on this screen if the membership
     * status has changed, e.g. because it was bought on another phone. Where online payment isn't
     * available, says so instead.
     */
    async order() {
      if (!canPay()) return tellWhereToPay();
      const wasMember = isMember();
      await page.reload();
      if (isMember() === wasMember) await useNavigation().go('main.buyAdd365');
    },
  };
}
