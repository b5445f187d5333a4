import { dataOf, flag, maybeId, maybeText, requestP, requestSV, shape, text, type Params } from '@/core/requests';

export const createdChild = shape({ realName: text, account: text, phone: maybeText });

/** Creates an account for a child and binds it to the parent. */
export const createChild = async (child: Params) => dataOf(createdChild, await requestSV.jsonp('user/relateChild', child));

export const boundChild = shape({
  /** The child is bound now. */
  operation: flag,
  uid: maybeId,
  /** `uid` is the academy's; else the classroom platform's. */
  isSelvo: flag,
});

const withCode = (route: string, verifyStatus: number) => (code: string) => requestP.jsonp(route, { code, verifyStatus });

/** What to do with a scanned binding code. */
export const bindNow = withCode('user/SendAddChild', 1);
export const replaceBinding = withCode('user/confirmReplace', 1);
export const askToBind = withCode('user/SendBingCode', 0);
/** After the parent has agreed that another parent has the child, too. */
export const askAgain = withCode('user/SendBingCode', 1);
