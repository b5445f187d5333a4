import { dataOf, requestSV, type ID } from '@/core/requests';
import { getProducts, priceOf } from '@/features/checkout/products';
import { requestPV } from '@/kits/pupil';
import { membership, membershipService } from '@/kits/pupil/courses';

/** A failing answer is tried for again before anybody is told. */
const patience = { retryCount: 4, retryInterval: 1000 };

/** The selected child's membership. */
export const getMembership = async () =>
  dataOf(membership, await requestPV.jsonp('user/getServiceStatus', { serviceID: membershipService }, patience));

/** What a year costs, in fen. */
export async function getPrice(uid?: ID) {
  const { list, offerCny } = await getProducts(requestPV, 'membership', uid, patience);
  return list[0] && priceOf(list[0], offerCny);
}

/** A month for free, which the parent takes for the child. */
export const takeFreeMonth = (uid: ID) => requestSV.jsonp('order/activationTrevinCourse', { uid });
