import { appConf } from '../config/appConf';
import { isIOS } from '../native/environment';
import { yjyzPlugin } from '../native/yjyzPlugin';
import { usePrompt } from '../prompt';
import { createService, dataOf, maybe, requestP, requestSV, shape, text, type Clean } from '../requests';
import { md5 } from '../text/crypto';
import { RequestFailure } from '../requests/types';
import { useUser } from './user';

/** The account's smaller routes: names, bindings, checks. Each resolves with the platform's reply. */

function refuseEmptyName(name: unknown) {
  if (name) return;
  usePrompt().showTip('姓名不能为空！');
  throw new RequestFailure('silent');
}

export async function setName(name: string) {
  refuseEmptyName(name);
  const reply = await requestSV.jsonp('user/setRealName', { name });
  const account = useUser();
  if (account.info) account.info.uname = name;
  account.saveUser();
  return reply;
}

export async function setRealName(params: { name: string; ssk?: string }) {
  refuseEmptyName(params.name);
  return requestP.jsonp('user/setRealName', params);
}

export const setEmailOrPhone = async (binding: { account: string; type: number; code: string; ssk?: string }) => {
  const reply = await requestP.jsonp('user/bindAccount', binding);
  useUser().saveUser();
  return reply;
};

export const checkPsw = (password: string) => requestSV.jsonp('user/verifyPwd', { pwd: md5(password) });

const agreementReply = shape({ agreement: text });

/** The user agreement, as markup. */
export async function getAgreement() {
  const address = appConf.serverType === 1 ? `${appConf.domain}/index.php` : appConf.agreementHost;
  const shop = createService<'SV_HOST'>({ host: 'SV_HOST', prefixes: { SV_HOST: `${address}?r=shop/` } });
  return dataOf(agreementReply, await shop.jsonp('user/getAgreement', { package: appConf.packageName })).agreement;
}

/** Who the messaging app says somebody is. */
const weChatInfo = shape({ unionid: text, openid: text, nickname: text, headimgurl: text });
export type WeChatInfo = Clean<typeof weChatInfo>;
const weChatReply = shape({ info: maybe(weChatInfo) });

export const getWeChatUserInfo = async (code: string) =>
  dataOf(weChatReply, await requestP.jsonp('user/getWeChatUserInfo', { code })).info;
export const createSskByUnionID = (unionid: string) => requestP.post('user/createSskByUnionID', { unionid });
export const bindWx = (person: WeChatInfo) =>
  requestP.post('user/bindWeChatInfo', person);
export const unBindWx = () => requestP.post('user/unBindWeChat');
export const hasWeChatBind = () => requestP.post('user/hasWeChatBind');

/** Signs in with the phone number that the operator vouches for. The caller hides the loading overlay. */
export async function mobmyLogin() {
  const tokens = await yjyzPlugin.verify({
    title: '用户服务协议与隐私政策',
    url: new URL('page/html/disclaimers.html', document.baseURI).href,
  }).then(JSON.parse).catch((error) => {
    throw new RequestFailure('reply', { msg: String(error?.message ?? error) });
  });
  usePrompt().loading.show('设备登录中...');
  return useUser().loginEnd(await requestP.post('user/SecVerifyLogin', {
    type: 1,
    opToken: isIOS() ? tokens.operatorToken : tokens.seqId,
    operator: isIOS() ? tokens.operatorType : tokens.operator,
    token: isIOS() ? tokens.token : tokens.tag,
  }));
}
