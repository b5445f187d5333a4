import { dataOf, flag, maybeId, maybeText, requestP, requestSV, shape, text, type Params } from '@/core/requests';

export const createdChild = shape({ realName: text, account: text, phone: maybeText });

/** Creates an account for a child and binds it to the parent. */
export const createChild = async (child: Params) =>
  dataOf(createdChild, await requestSV.jsonp('user/relateChild', child));

export const boundChild = shape({
  /** True if the child is now bound. */
  operation: flag,
  uid: maybeId,
  /** True if `uid` is an academy uid, false if it is a classroom uid. */
  isSelvo: flag,
});

const withCode = (route: string, verifyStatus: number) => (code: string) =>
  requestP.jsonp(route, { code, verifyStatus });

/** Binds the child without waiting for the child's approval. This and the next three functions take the scanned QR code. */
export const bindNow = withCode('user/SendAddChild', 1);
export const replaceBinding = withCode('user/confirmReplace', 1);
export const askToBind = withCode('user/SendBingCode', 0);
/** Sends the binding request again, once the parent has chosen to go ahead although the child already has another parent. */
export const askAgain = withCode('user/SendBingCode', 1);
