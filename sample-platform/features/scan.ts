import type { Call, Reply, Routes } from '../types';

/**
 * What each sample code stands for. Make a QR code of the text, with any tool, and
 * scan it; every other text is refused.
 */
const codes: Record<string, (call: Call) => Reply> = {
  'MAREVO-ACCOUNT': () => ({ status: 72, msg: '这是一个关联码' }),
  'MAREVO-LESSON': ({ origin }) => ({ data: { rtype: 26, weike: { url: `${origin}/files/lesson.mp4`, title: '二次函数的图象' } } }),
  'MAREVO-COURSE': ({ origin }) => ({
    data: { rtype: 27, course: { list: [{ weike: [{ url: `${origin}/files/lesson.mp4`, title: '第一课：认识函数' }] }] } },
  }),
  'MAREVO-TEST': () => ({ data: { rtype: 7, diagnosis: { examID: 9301 } } }),
  'MAREVO-UNBOUGHT': () => ({ status: 66, msg: '您还未购买课程' }),
};

export const routes: Routes = {
  'selvo/scan/parentScanQrcode': {
    for: 'anybody',
    answer: (call) => codes[decodeURI(call.params.code)]?.(call) ?? { status: 1, msg: '无法识别的二维码' },
  },
  'parents/user/BingScan': {
    for: 'account',
    answer: ({ params }) => (params.code === 'MAREVO-ACCOUNT'
      ? { data: { scanTip: '确认是您的孩子后，即可关联', userInfo: { uid: 2010, name: 'zhoulele', account: 'zhoulele' } } }
      : { status: 63, msg: '二维码已过期' }),
  },
  'parents/wechat/GetJsSign': {
    for: 'anybody',
    answer: () => ({ data: { appId: 'sample', nonceStr: 'sample', signature: 'sample', timestamp: String(Date.now()) } }),
  },
};
