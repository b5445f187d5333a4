import { appConf } from '../config/appConf';
import type { AccountInfo } from '../session/records';
import { sessions } from '../session/sessions';
import { wait } from '../wait';
import { queryText } from './formBody';
import { attempt } from './transport';
import { RequestFailure, type ReplyEnvelope } from './types';

/** Who asks, as the partner wants to know it. */
export function partnerUserInfo(account?: AccountInfo) {
  return JSON.stringify({
    school1: { name: account?.children?.[0]?.school ?? '', ...appConf.partnerRegion },
    class1: appConf.partnerClass,
    user1: { account: account?.uname ?? '', password: '' },
  });
}

const settle = 500;

/** The partner's content service: no session, no common fields, and no reply status when all is well. */
export const requestSD = {
  async jsonp(route: string, params: Record<string, unknown> = {}): Promise<ReplyEnvelope> {
    const query = queryText(params);
    const reply = await attempt({
      method: 'GET',
      url: `${appConf.SD_HOST}${route}?userinfo=${encodeURIComponent(partnerUserInfo(sessions.account))}`
        + `${query && `&${query}`}&callback=`,
      timeout: 30_000,
    }).catch(() => {
      throw new RequestFailure('transport', { msg: '网络连接失败' });
    });
    if (reply.status) throw new RequestFailure('reply', reply);
    await wait(settle);
    return reply;
  },
};
