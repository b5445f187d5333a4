import { appConf } from '../config/appConf';
import { appTips, useAppProfile } from '../profile';
import { deviceInfo } from '../native/system';
import { deviceSession, isTrustedHost, sessions, watchSignOut } from '../session/sessions';
import { localStorage } from '../storage';
import { wait } from '../wait';
import { formBody, queryText } from './formBody';
import { hasLostSession, isSigningIn, onSessionLost } from './lostSession';
import { sameId } from './shape';
import { attempt, type Attempt, type TransportError } from './transport';
import { RequestFailure, type Method, type ReplyEnvelope, type RequestOptions } from './types';

/** A random id that this device keeps until its storage is cleared. */
function randomId() {
  const kept = localStorage.get('appMac');
  if (kept) return kept;
  const id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => (byte % 16).toString(16)).join('');
  localStorage.set('appMac', id);
  return id;
}

/** The user agent at start-up. It is read now because the app may append its name to it later. */
const { userAgent } = navigator;

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** Formats a time as "MMDDhh", with the hour on the 12-hour clock. */
export const timeStamp = (now: Date) =>
  twoDigits(now.getMonth() + 1) + twoDigits(now.getDate()) + twoDigits(now.getHours() % 12 || 12);

async function commonFields(method: Method, mac?: string) {
  const { timeStamp: stamped, userAgentSuffix, deviceId, postSuffix = '' } = useAppProfile().requests;
  const isStamped = method === 'GET' ? stamped.get : stamped.post;
  const device =
    mac ??
    (typeof deviceId === 'object' ? deviceId.fixed : deviceId === 'random' ? randomId() : (await deviceInfo()).uuid);
  return (
    `&ua=${encodeURIComponent(userAgent + userAgentSuffix)}` +
    (isStamped ? `&theTime=${timeStamp(new Date())}` : '') +
    `&mac=${device}&app=${appConf.appKey}${method === 'POST' ? postSuffix : ''}`
  );
}

export interface Call {
  method: Method;
  url: () => string;
  params: Record<string, unknown>;
  /** Returns the session to send if `params` has no `ssk`. */
  session: () => string | undefined | Promise<string | undefined>;
  /** Returns true if the user should be signed out when the session from `session()` expires. */
  isInUse: () => boolean;
}

async function buildAttempt(
  { method, url, params }: Call,
  ssk = '',
  { mac, timeout = useAppProfile().requests.timeout }: RequestOptions,
) {
  const address = url();
  const common = await commonFields(method, mac);
  if (method === 'GET') {
    const query = queryText({ ...params, ssk: ssk || undefined });
    return { method, timeout, url: `${address}${common}${query && `&${query}`}&callback=` };
  }
  // Some servers read the session only from the form body. Drop an empty `ssk` parameter, which would override the real session.
  const own = Object.fromEntries(Object.entries(params).filter(([name, value]) => name !== 'ssk' || value));
  return {
    method,
    timeout,
    url: `${address}&ssk=${encodeURIComponent(ssk)}${common}`,
    body: formBody({ ...useAppProfile().requests.extraPostFields?.(), ...(ssk && { ssk }), ...own }),
  };
}

/** Most servers reject URLs with more characters than this. */
const longestUrl = 8000;

async function attemptAll(
  call: Attempt,
  { retryCount = 0, retryInterval = 0 }: RequestOptions,
  stillSignedIn: () => Promise<void>,
): Promise<ReplyEnvelope> {
  for (let retries = 0; ; retries++) {
    try {
      return await attempt(call);
    } catch (error) {
      await stillSignedIn();
      if (retries >= retryCount) {
        const { body, httpStatus } = error as TransportError;
        // JSONP gets no reply if the server rejects a URL for its length. Report that as rejected, not as a `transport`
        // failure, because a retry would fail too.
        if (httpStatus === 0 && call.url.length > longestUrl && navigator.onLine)
          throw new RequestFailure('reply', { msg: '内容太长，请删减后重试' });
        const msg = appTips().noNetwork;
        throw new RequestFailure(
          'transport',
          { ...(typeof body === 'object' ? body : {}), msg },
          httpStatus >= 400 ? httpStatus : undefined,
        );
      }
      await wait(retryInterval);
      await stillSignedIn();
    }
  }
}

/**
 * Sends one request to a platform and resolves with its reply; every failure is a `RequestFailure`. If the user signs out
 * or loses the session meanwhile, the promise never settles.
 * `account` was signed in when the request was first sent. It is passed in an object, because it is undefined if nobody was
 * signed in, and a plain default would then take the present account.
 */
export async function sendCall(
  call: Call,
  options: RequestOptions = {},
  { account }: Pick<typeof sessions, 'account'> = sessions,
): Promise<ReplyEnvelope> {
  if (!isTrustedHost(call.url())) throw new RequestFailure('transport', { msg: appTips().noNetwork });
  // If another user has signed in since the first attempt, don't resend the request, because it would be sent as theirs.
  const isSameUser = account === sessions.account || sameId(account?.uid, sessions.account?.uid);
  if (sessions.account && !isSameUser) throw new RequestFailure('silent');
  const passedSession = call.params.ssk as string | undefined;
  const stillSignedIn = watchSignOut();
  const ssk = passedSession || (await call.session());
  const reply = await attemptAll(await buildAttempt(call, ssk, options), options, stillSignedIn);
  if (reply.status || !options.recordsArrival) await stillSignedIn();
  if (hasLostSession(reply)) {
    // If the session was replaced while the request was in flight, the error is about the old one: resend with the new one.
    const present = await call.session();
    if (!passedSession && present && present !== ssk) return sendCall(call, options, { account });
    // On the sign-in screen, an account may still be stored from an earlier visit, but the user is signing in anew.
    const isAccounts = Boolean(sessions.account) && !isSigningIn();
    // If no user is signed in and the anonymous device session has expired or was never opened, open a new one and
    // resend. A sign-in form left open overnight then still works, and so does the first request on a new device.
    if (!passedSession && !isAccounts && ssk === sessions.ssk && !options.resumes && deviceSession.renew) {
      await deviceSession.renew();
      return sendCall(call, { ...options, resumes: true }, { account });
    }
    // A server may refuse the account's session although it is valid, if it expects the service's own, such as a child's.
    const concernsUser = ssk === present && (ssk === sessions.ssk || call.isInUse());
    // The refused session is not the one in use, so don't sign out.
    // Show an error only if the caller passed that session as `ssk`, because then the user is waiting for the result.
    if (!concernsUser) {
      throw passedSession
        ? new RequestFailure('reply', { status: reply.status, msg: '登录已失效，请重新登录后再试' })
        : new RequestFailure('silent');
    }
    onSessionLost(reply);
    if (options.resumes && !isAccounts) throw new RequestFailure('silent');
    return new Promise(() => {});
  }
  if (reply.status) throw new RequestFailure('reply', reply);
  return reply;
}
