import type { Navigation } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, requestSV, showFailure } from '@/core/requests';
import { usePostAddress } from '@/features/money/checkout/address';
import { buy, type CourseCard } from '@/features/money/checkout/buy';
import { chooseBuyer } from '@/features/money/checkout/chooseBuyer';
import { congratulate } from '@/features/money/checkout/congratulate';
import { getProducts } from '@/features/money/checkout/products';
import { isBoughtAlready } from '@/features/money/checkout/unpaidCheck';
import { requestPV } from '@/kits/pupil';

/** Buys the math course for a child with a course card. */
export async function buyByCard(screenNavigation: Pick<Navigation, 'back'>) {
  const uid = await chooseBuyer();
  const isBought = () => isBoughtAlready({ request: requestSV, goods: 'mathClearance', uid });
  // Stop if the course is already bought. `ensureUnpaid` checks this again just before the course card is spent.
  if (
    uid === undefined ||
    (await isBought().catch(showFailure)) !== false ||
    !(await usePrompt().confirm({ title: '购买课程', ok: '课程卡激活课程' }))
  )
    return;

  async function ensureUnpaid() {
    if (await isBought()) throw new RequestFailure('silent');
  }

  async function pay(card: CourseCard) {
    const {
      list: [product],
    } = await getProducts(requestPV, 'mathClearance', uid);
    if (!product) throw new RequestFailure('reply', { msg: '暂时没有可以购买的课程' });
    await buy(
      {
        request: requestSV,
        goods: 'mathClearance',
        uid,
        item: product.item,
        postID: usePostAddress().value?.id,
        ensureUnpaid,
      },
      card,
    );
    void congratulate('mathClearance', uid, screenNavigation, { place: 'selvo' });
  }
  await useOverlays().openSheet(() => import('@/features/money/checkout/CardSheet.vue'), { pay });
}
