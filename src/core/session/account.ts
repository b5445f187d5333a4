import { appConf } from '../config/appConf';
import { createService, dataOf, flag, maybe, requestP, requestSV, shape, text, type Clean } from '../requests';
import { md5 } from '../text/crypto';
import { RequestFailure } from '../requests/types';

/** Small requests about the account: its name, its linked phone, e-mail and WeChat, its password and the user agreement. */

/** Sets the real name of the account, or of a child if the child's `ssk` is given. The caller must update the stored account. */
export async function setRealName(name: string, ssk?: string) {
  if (!name) throw new RequestFailure('reply', { msg: '姓名不能为空！' });
  return requestSV.jsonp('user/setRealName', { name, ssk });
}

/**
 * Links a phone number (`type` 1) or an e-mail address (`type` 2) to the
 * account. Pupils also send their password's hash as `pwd`.
 * The caller must update the stored account.
 */
export const setEmailOrPhone = (binding: { account: string; type: number; code: string; ssk?: string; pwd?: string }) =>
  requestP.jsonp('user/bindAccount', binding);

export const checkPsw = (password: string) => requestSV.jsonp('user/verifyPwd', { pwd: md5(password) });

export const agreementReply = shape({ agreement: text });

/** Loads the user agreement as HTML. */
export async function getAgreement() {
  const address = appConf.serverType === 1 ? `${appConf.domain}/index.php` : appConf.agreementHost;
  const shop = createService<'SV_HOST'>({ host: 'SV_HOST', prefixes: { SV_HOST: `${address}?r=shop/` } });
  return dataOf(agreementReply, await shop.jsonp('user/getAgreement', { package: appConf.packageName })).agreement;
}

/** A user's WeChat profile. */
const weChatInfo = shape({ unionid: text, openid: text, nickname: text, headimgurl: text });
export type WeChatInfo = Clean<typeof weChatInfo>;
export const weChatReply = shape({ info: maybe(weChatInfo) });

export const getWeChatUserInfo = async (code: string) =>
  dataOf(weChatReply, await requestP.jsonp('user/getWeChatUserInfo', { code })).info;
export const createSskByUnionID = (unionid: string) => requestP.post('user/createSskByUnionID', { unionid });
export const bindWx = (person: WeChatInfo) => requestP.post('user/bindWeChatInfo', person);
export const unBindWx = () => requestP.post('user/unBindWeChat');

export const weChatBinding = shape({ hasBind: flag, nickname: text });
/** Returns whether the account is bound to a WeChat account, and that account's nickname. */
export const hasWeChatBind = async () => dataOf(weChatBinding, await requestP.post('user/hasWeChatBind'));
