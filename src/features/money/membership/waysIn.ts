import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { requestSV, type ID, type RequestService } from '@/core/requests';
import type { Page } from '@/ui/frame/usePage';

/** Returns the membership screen's two actions: taking the free month and ordering. */
export function waysIn(page: Pick<Page, 'reload'>, isMember: () => boolean) {
  return {
    /** Activates the pupil's free month. If the request fails or its reply is lost, the reloaded membership shows whether it worked. */
    async takeFreeMonth(uid: ID | undefined, text: string, request: RequestService<'SV_HOST'> = requestSV) {
      const failure = await request.jsonp('order/activationTrevinCourse', { uid }).then(() => undefined, (error) => error);
      await page.reload();
      if (failure && !isMember()) throw failure;
      await usePrompt().alert({ body: `哇哦，恭喜您！${text}`, ok: '知道了' });
    },

    /** Opens the checkout, unless the membership was bought elsewhere since the screen was opened. */
    async order() {
      const wasMember = isMember();
      await page.reload();
      if (isMember() === wasMember) await useNavigation().go('main.buyAdd365');
    },
  };
}
