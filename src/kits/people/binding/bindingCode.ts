import type { HostName } from '@/core/config/hosts';
import { dataOf, maybeId, maybeNumber, maybeText, requestP, shape, text, type Clean } from '@/core/requests';

export const issued = shape({ code: text });

/** How a binding code stands; both sides ask for it. */
export const codeState = shape({
  /** 2: somebody has scanned the code and waits for its owner. */
  bingStatus: maybeNumber,
  scanUserName: text,
  scanUserAccount: text,
  /** What the owner has answered: 0 refused, 1 accepted. */
  operation: maybeNumber,
  /** The owner. */
  userInfo: shape({ name: maybeText }),
  /** The bound child's classroom account. */
  uid: maybeId,
});
export type CodeState = Clean<typeof codeState>;

export const isAsking = ({ bingStatus }: CodeState) => bingStatus === 2;
export const codeExpired = 63;
/** Of an `operation`. */
export const accepted = 1;

/** A new code with which others can bind the signed-in account. */
export const issueCode = async (_host?: HostName) => dataOf(issued, await requestP.jsonp('user/GetBingCode', { _host })).code;

export const stateOfCode = async (code: string, _host?: HostName) =>
  dataOf(codeState, await requestP.jsonp('user/CheckBingCode', { code, action: 'handle', _host }));

export const answerRequest = async (code: string, isAccepted: boolean, _host?: HostName) =>
  (await requestP.jsonp('user/BingConfirm', { code, status: Number(isAccepted), _host })).msg;
