import { anything, dataOf, id, listOf, number, shape, text, type Clean, type ID } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';

/** A membership on offer. `price` is in fen. `type` is only sent back with the order. */
const membership = shape({ id, type: anything, name: text, price: number });
export type HelpMembership = Clean<typeof membership>;
export const membershipList = shape({ list: listOf(membership) });
export const newOrder = shape({ order: shape({ id }) });
export const demoVideos = shape({ video: listOf(shape({ title: text, url: text })) });

/** Sends a request with `uid: null`, because a membership belongs to the signed-in account, not to the selected child. */
const ask = async (route: string, params: object = {}) =>
  (await getClassroom()).request.jsonp(route, { ...params, uid: null });

/** Returns the membership on offer. */
export const getMembership = async (): Promise<HelpMembership | undefined> =>
  dataOf(membershipList, await ask('pay/viplist')).list[0];

export const placeOrder = async ({ type, id: membershipID, price }: HelpMembership) =>
  dataOf(newOrder, await ask('pay/addOrder', { type, id: membershipID, price })).order.id;

const online = 2;
export const submitOrder = (orderID: ID) => ask('pay/paySubmit', { id: orderID, paytype: online });

export const getDemoVideos = async () => dataOf(demoVideos, await ask('system/getDemoVideo')).video;
