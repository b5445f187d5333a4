import { appConf } from '../config/appConf';
import type { AccountInfo } from '../session/records';
import { sessions } from '../session/sessions';
import { fetchText } from './fetchText';
import { queryText } from './formBody';
import { jsonp } from './transport';
import { RequestFailure } from './types';

const timeout = 30_000;

/** Builds the `userinfo` parameter, which identifies the user to the partner. */
function partnerUserInfo(account?: AccountInfo, user = { account: account?.uname ?? '', password: '' }) {
  return JSON.stringify({
    school1: { name: account?.children?.[0]?.school ?? '', ...appConf.partnerRegion },
    class1: appConf.partnerClass,
    user1: user,
  });
}

const addressOf = (route: string, userInfo: string, params: Record<string, unknown>) =>
  [`${appConf.SD_HOST}${route}?userinfo=${encodeURIComponent(userInfo)}`, queryText(params)].filter(Boolean).join('&');

/** Returns the URL of a partner's page, for a frame. Uses the app's configured partner account, not the user's. */
export const partnerPage = (route: string, id = '') =>
  addressOf(route, partnerUserInfo(sessions.account, appConf.partnerPageAccount), { id });

/** Parses a JSON reply, which may be wrapped in a JSONP callback. */
const unwrap = (text: string): unknown => JSON.parse(text.replace(/^[^"[{]*\(([^]*)\)[\s;]*$/, '$1'));

async function load(url: string): Promise<unknown> {
  try {
    const { ok, text } = await fetchText(`${url}&callback=reply`, timeout, {
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
    });
    if (!ok) throw new Error('The partner has no answer');
    return unwrap(text);
  } catch (error) {
    // `fetch` throws a `TypeError` if the server doesn't allow CORS; fall back to JSONP.
    if (error instanceof TypeError) return jsonp({ method: 'GET', url: `${url}&callback=`, timeout });
    throw error;
  }
}

/**
 * Client for a partner company's content service. Its requests carry no session. Unlike the
 * platforms' replies, a successful reply has no `status` and may be an array.
 */
export const requestSD = {
  async jsonp(route: string, params: Record<string, unknown> = {}): Promise<unknown> {
    const reply = await load(addressOf(route, partnerUserInfo(sessions.account), params)).catch(() => {
      throw new RequestFailure('transport', { msg: '网络连接失败' });
    });
    if ((reply as { status?: number } | null)?.status) throw new RequestFailure('reply', reply as object);
    return reply;
  },
};
