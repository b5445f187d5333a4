import { appConf } from '../config/appConf';
import { useProfile } from '../profile';
import { isTrustedHost, sessions } from '../session/sessions';
import { localStorage } from '../storage';
import { wait } from '../wait';
import { formBody, queryText } from './formBody';
import { hasLostSession, lossCount, onSessionLost } from './lostSession';
import { attempt, TransportError } from './transport';
import { RequestFailure, type Method, type Params, type ReplyEnvelope, type RequestOptions } from './types';

/** A random id that this device keeps until its storage is cleared. */
function deviceId() {
  const kept = localStorage.get('appMac');
  if (kept) return kept;
  const id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => (byte % 16).toString(16)).join('');
  localStorage.set('appMac', id);
  return id;
}

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** Month, day and hour on the 12-hour clock. */
export const timeStamp = (now: Date) =>
  twoDigits(now.getMonth() + 1) + twoDigits(now.getDate()) + twoDigits(now.getHours() % 12 || 12);

/** The session that belongs to an address: the selected child's on the classroom platform, else the parent's. */
function sessionFor(url: string) {
  const isAcademy = appConf.svHost.some((prefix) => url.includes(prefix));
  const isClassroom = !isAcademy && appConf.bvHost.some((prefix) => url.includes(prefix));
  return (isClassroom && sessions.child?.bvinfo?.ssk) || sessions.ssk || undefined;
}

function commonFields(method: Method, mac = deviceId()) {
  const { timeStamp: stamped, userAgentSuffix } = useProfile().requests;
  const isStamped = method === 'GET' ? stamped.get : stamped.post;
  return `&ua=${encodeURIComponent(navigator.userAgent + userAgentSuffix)}`
    + (isStamped ? `&theTime=${timeStamp(new Date())}` : '')
    + `&mac=${mac}&app=${appConf.appKey}`;
}

function buildCall(method: Method, url: string, params: Params, mac?: string) {
  const own = { ...params };
  delete own._host;
  const ssk = own.ssk || sessionFor(url);
  // An empty one in the body would hide the one in the address.
  if (!own.ssk) delete own.ssk;
  if (method === 'GET') {
    const query = queryText({ ...own, ssk });
    return { method, url: `${url}${commonFields(method, mac)}${query && `&${query}`}&callback=` };
  }
  return {
    method,
    url: `${url}&ssk=${encodeURIComponent(ssk ?? '')}${commonFields(method, mac)}`,
    body: formBody({ ...useProfile().requests.extraPostFields?.(), ...own }),
  };
}

/** The promise of a call whose session has ended: nobody hears of it again. */
const never = () => new Promise<never>(() => {});

async function attemptAll(call: Parameters<typeof attempt>[0], { retryCount = 0, retryInterval = 0 }: RequestOptions, lossesBefore: number) {
  for (let retries = 0; ; retries++) {
    try {
      return await attempt(call);
    } catch (error) {
      if (lossCount() !== lossesBefore) return never();
      if (retries >= retryCount) {
        const body = (error as TransportError).body;
        throw new RequestFailure('transport', {
          ...(typeof body === 'object' ? body : {}),
          msg: '网络连接失败',
        });
      }
      await wait(retryInterval);
      if (lossCount() !== lossesBefore) return never();
    }
  }
}

/** Sends one call to a platform and resolves with its reply; every failure is a `RequestFailure`. */
export async function sendCall<T>(method: Method, url: string, params: Params, options: RequestOptions = {}): Promise<ReplyEnvelope<T>> {
  if (!isTrustedHost(url)) throw new RequestFailure('transport', { msg: '网络连接失败' });
  const under = sessions.ssk;
  const lossesBefore = lossCount();
  const call = { ...buildCall(method, url, params, options.mac), timeout: options.timeout ?? useProfile().requests.timeout };
  const reply = await attemptAll(call, options, lossesBefore) as ReplyEnvelope<T>;
  if (hasLostSession(reply)) {
    // A late answer about an earlier session must not end the present one.
    if (under === sessions.ssk && lossesBefore === lossCount()) onSessionLost(reply);
    return never();
  }
  if (reply.status) throw new RequestFailure('reply', reply);
  return reply;
}
