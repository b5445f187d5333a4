import { dataOf, flag, requestSV, shape, type ID } from '@/core/requests';
import { getProducts, priceOf } from '@/features/money/checkout/products';
import { requestPV } from '@/kits/pupil';
import { patience } from '@/kits/pupil/courses';

/** Loads the price for a year, in fen. */
export async function getPrice(uid?: ID) {
  const { list, offerCny } = await getProducts(requestPV, 'membership', uid, patience);
  return list[0] && priceOf(list[0], offerCny);
}

export const freeMonth = shape({ status: flag });

/** Whether the pupil can have the first month for free. */
export const hasFreeMonth = async () => dataOf(freeMonth, await requestSV.jsonp('order/checkFree365')).status;
