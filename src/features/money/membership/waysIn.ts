import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { requestSV, type ID, type RequestService } from '@/core/requests';
import type { Page } from '@/ui/frame/usePage';

/** The ways to the membership, for the screen that tells how it stands. */
export function waysIn(page: Pick<Page, 'reload'>, isMember: () => boolean) {
  return {
    /** A month for free, which is taken for the pupil. When the answer is lost, the membership tells whether it was given. */
    async takeFreeMonth(uid: ID | undefined, text: string, request: RequestService<'SV_HOST'> = requestSV) {
      const failure = await request.jsonp('order/activationTrevinCourse', { uid }).then(() => undefined, (error) => error);
      await page.reload();
      if (failure && !isMember()) throw failure;
      await usePrompt().alert({ body: `哇哦，恭喜您！${text}`, ok: '知道了' });
    },

    /** Leads to the order, unless somebody else has bought it since the screen was opened. */
    async order() {
      const wasMember = isMember();
      await page.reload();
      if (isMember() === wasMember) await useNavigation().go('main.buyAdd365');
    },
  };
}
