import type { HostName } from '@/core/config/hosts';
import { dataOf, maybeId, maybeNumber, maybeText, requestP, shape, text, type Clean } from '@/core/requests';

export const issued = shape({ code: text });

/** State of the QR code that links ("binds") two accounts. The apps of the code's owner and of the scanning user both poll it. */
export const codeState = shape({
  /** Is 2 when the code has been scanned and its owner has not responded yet. */
  bingStatus: maybeNumber,
  scanUserName: text,
  scanUserAccount: text,
  /** The owner's decision: 0 rejected, 1 accepted. */
  operation: maybeNumber,
  /** The account that owns the code. */
  userInfo: shape({ name: maybeText }),
  /** Id of the bound child's classroom account. */
  uid: maybeId,
});
export type CodeState = Clean<typeof codeState>;

export const isAsking = ({ bingStatus }: CodeState) => bingStatus === 2;
export const codeExpired = 63;
/** The value of `operation` for an accepted request. */
export const accepted = 1;

/** Requests a new QR code that other users can scan to bind their account to the signed-in one. */
export const issueCode = async (_host?: HostName) =>
  dataOf(issued, await requestP.jsonp('user/GetBingCode', { _host })).code;

export const stateOfCode = async (code: string, _host?: HostName) =>
  dataOf(codeState, await requestP.jsonp('user/CheckBingCode', { code, action: 'handle', _host }));

export const answerRequest = async (code: string, isAccepted: boolean, _host?: HostName) =>
  (await requestP.jsonp('user/BingConfirm', { code, status: Number(isAccepted), _host })).msg;
