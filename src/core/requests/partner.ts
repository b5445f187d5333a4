import { appConf } from '../config/appConf';
import type { AccountInfo } from '../session/records';
import { sessions } from '../session/sessions';
import { fetchText } from './fetchText';
import { queryText } from './formBody';
import { jsonp } from './transport';
import { RequestFailure } from './types';

const timeout = 30_000;

/** Who asks, as the partner wants to know it. */
function partnerUserInfo(account?: AccountInfo, user = { account: account?.uname ?? '', password: '' }) {
  return JSON.stringify({
    school1: { name: account?.children?.[0]?.school ?? '', ...appConf.partnerRegion },
    class1: appConf.partnerClass,
    user1: user,
  });
}

const addressOf = (route: string, userInfo: string, params: Record<string, unknown>) =>
  [`${appConf.SD_HOST}${route}?userinfo=${encodeURIComponent(userInfo)}`, queryText(params)].filter(Boolean).join('&');

/** A page of the partner's, to be shown in a frame. Its account there is the app's own. */
export const partnerPage = (route: string, id = '') =>
  addressOf(route, partnerUserInfo(sessions.account, appConf.partnerPageAccount), { id });

/** The value of a reply, which may be wrapped in the call of a function. */
const unwrap = (text: string): unknown => JSON.parse(text.replace(/^[^"[{]*\(([^]*)\)[\s;]*$/, '$1'));

async function load(url: string): Promise<unknown> {
  try {
    const { ok, text } = await fetchText(`${url}&callback=reply`, timeout, { credentials: 'omit', referrerPolicy: 'no-referrer' });
    if (!ok) throw new Error('The partner has no answer');
    return unwrap(text);
  } catch (error) {
    // A server that lets no other site read its replies can only be asked by a script.
    if (error instanceof TypeError) return jsonp({ method: 'GET', url: `${url}&callback=`, timeout });
    throw error;
  }
}

/** The partner's content service: no session, no common fields, no reply status when all is well. A reply may be a list. */
export const requestSD = {
  async jsonp(route: string, params: Record<string, unknown> = {}): Promise<unknown> {
    const reply = await load(addressOf(route, partnerUserInfo(sessions.account), params)).catch(() => {
      throw new RequestFailure('transport', { msg: '网络连接失败' });
    });
    if ((reply as { status?: number } | null)?.status) throw new RequestFailure('reply', reply as object);
    return reply;
  },
};
