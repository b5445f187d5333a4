import { appConf } from '@/core/config/appConf';
import { loadOnce } from '@/core/loadOnce';
import { maybe, RequestFailure, shape, text } from '@/core/requests';
import { requestPV } from '@/kits/pupil';

interface WeChatSdk {
  config(settings: Record<string, unknown>): void;
  ready(action: () => void): void;
  error(action: (error: unknown) => void): void;
  scanQRCode(options: {
    needResult: 1;
    scanType: string[];
    success: (result: { resultStr?: string }) => void;
    cancel: () => void;
    fail: () => void;
  }): void;
}

declare global {
  interface Window {
    wx?: WeChatSdk;
  }
}

const fail = () => new RequestFailure('reply', { msg: '扫描失败' });

const loadSdk = loadOnce(
  () =>
    new Promise<WeChatSdk>((resolve, reject) => {
      if (!appConf.weChatSdk?.startsWith('https://')) throw fail();
      const script = document.createElement('script');
      script.src = appConf.weChatSdk;
      script.onload = () => (window.wx ? resolve(window.wx) : reject(fail()));
      script.onerror = () => {
        script.remove();
        reject(fail());
      };
      document.head.append(script);
    }),
);

const signatureReply = maybe(shape({ appId: text, timestamp: text, nonceStr: text, signature: text }));

/** Scans with WeChat's scanner. Resolves with undefined if the user cancels or the platform returns no signature. */
export async function scanInWeChat(): Promise<string | undefined> {
  const sdk = await loadSdk();
  const authUrl = location.href.split('#')[0];
  const { data } = await requestPV.jsonp('wechat/GetJsSign', { _host: 'SVP_HOST', authUrl });
  const signed = signatureReply(data);
  if (!signed) return undefined;
  const { appId, timestamp, nonceStr, signature } = signed;
  return new Promise((resolve, reject) => {
    sdk.error(() => reject(fail()));
    sdk.config({ debug: false, appId, timestamp, nonceStr, signature, jsApiList: ['scanQRCode'] });
    sdk.ready(() =>
      sdk.scanQRCode({
        needResult: 1,
        scanType: ['qrCode', 'barCode'],
        success: ({ resultStr }) => resolve(resultStr),
        cancel: () => resolve(undefined),
        fail: () => reject(fail()),
      }),
    );
  });
}
