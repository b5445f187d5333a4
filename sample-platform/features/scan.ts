/*
 * Answers QR code scans with fixed replies, so a scan's result depends on the code's text and, for
 * files, on the server's origin. Two separate tables map texts to reply builders: mapi/scan reads
 * studyCodes, and parentScanQrcode reads codes. BingScan compares the text itself, and accepts the
 * same text for which parentScanQrcode returns status 72. Nothing is stored between requests here.
 */
import type { bindingOffer } from '@/apps/marevo/scan/contents';
import type { Wire } from '@/core/requests';
import type { scannedCode } from '@/apps/svapp/scan/api';
import type { Call, Reply, Routes } from '../types';
import { scannedTest } from './paperList';

/** The reply for each sample QR code, by its text. To try one, generate a QR code from the text and scan it. Any other text is rejected. */
const codes: Record<string, (call: Call) => Reply> = {
  'MAREVO-ACCOUNT': () => ({ status: 72, msg: '这是一个关联码' }),
  'MAREVO-LESSON': ({ origin }) => ({
    data: { rtype: 26, weike: { url: `${origin}/files/lesson.mp4`, title: '二次函数的图象' } },
  }),
  'MAREVO-COURSE': ({ origin }) => ({
    data: {
      rtype: 27,
      course: { list: [{ weike: [{ url: `${origin}/files/lesson.mp4`, title: '第一课：认识函数' }] }] },
    },
  }),
  'MAREVO-TEST': (call) => ({ data: scannedTest(call) }),
  'MAREVO-UNBOUGHT': () => ({ status: 66, msg: '您还未购买课程' }),
};

/** The content of svapp's sample codes. Any other text is returned unchanged, as unknown content. */
const studyCodes: Record<string, (origin: string) => NonNullable<Wire<typeof scannedCode>>> = {
  'SVAPP-PAGE': (origin) => ({ rtype: 2, sitelink: { url: `${origin}/gallery` } }),
  'SVAPP-PICTURE': (origin) => ({ rtype: 3, img: { url: `${origin}/files/album/picnic.svg`, title: '活动照片' } }),
  'SVAPP-SOUND': (origin) => ({ rtype: 4, sound: { url: `${origin}/files/voice.mp3`, title: '听力材料' } }),
  'SVAPP-FILE': (origin) => ({ rtype: 5, document: { url: `${origin}/files/guide.docx`, title: '学习指南' } }),
  'SVAPP-TEXT': () => ({ rtype: 6, text: { text: '先做自主会诊，再看微课。' } }),
  'SVAPP-COURSE': (origin) => {
    // The lessons built here differ only in id and title, since they share one video file.
    const lesson = (id: number, title: string) => ({ id, title, url: `${origin}/files/lesson.mp4` });
    // Kept in a variable because it appears twice: as the course's current lesson and in the
    // second chapter, with id 3 in both places.
    const second = lesson(3, '内角和公式');
    return {
      rtype: 27,
      course: {
        current: second,
        list: [
          { title: '三角形', weike: [lesson(1, '三边关系'), lesson(2, '外角')] },
          { title: '多边形', weike: [second] },
        ],
      },
    };
  },
  'SVAPP-SECTION': () => ({ rtype: 42, review: { value: 1, tagID: 10021 } }),
  'SVAPP-UNBOUGHT': () => ({ rtype: 42, review: { value: 0, tagID: 10021 } }),
  'SVAPP-APP': (origin) => ({
    rtype: 100,
    apk: {
      url: 'https://shop.example.com/zor.apk',
      name: '教学助手',
      imageUrl: `${origin}/img/icon.svg`,
      backgroundUrl: `${origin}/files/album/picnic.svg`,
    },
  }),
};

export const routes: Routes = {
  'mapi/scan': {
    for: 'pupil',
    // A text without an entry makes the optional call yield undefined, so 'hello' comes back as
    // rtype 99 with the text 'hello'.
    answer: ({ params, origin }): Reply<typeof scannedCode> => ({
      data: studyCodes[params.code]?.(origin) ?? { rtype: 99, unknow: { text: params.code } },
    }),
  },
  'selvo/scan/parentScanQrcode': {
    for: 'anybody',
    // The text is decoded before the lookup because the keys are plain text. The entry gets the
    // whole call, not just the origin, because scannedTest needs it.
    answer: (call) => codes[decodeURI(call.params.code)]?.(call) ?? { status: 1, msg: '无法识别的二维码' },
  },
  'parents/user/BingScan': {
    for: 'account',
    // Returns the details of one fixed child.
    answer: ({ params }): Reply<typeof bindingOffer> =>
      params.code === 'MAREVO-ACCOUNT'
        ? {
            data: {
              scanTip: '确认是您的孩子后，即可关联',
              userInfo: { uid: 2010, name: 'zhoulele', account: 'zhoulele' },
            },
          }
        : { status: 63, msg: '二维码已过期' },
  },
  'parents/wechat/GetJsSign': {
    for: 'anybody',
    answer: () => ({
      data: { appId: 'sample', nonceStr: 'sample', signature: 'sample', timestamp: String(Date.now()) },
    }),
  },
};
