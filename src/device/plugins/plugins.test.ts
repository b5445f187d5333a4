import { afterEach, describe, expect, it, vi } from 'vitest';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { hotUpdatePlugin } from './hotUpdatePlugin';
import { iasPlugin } from './iasPlugin';
import { noticePlugin } from './noticePlugin';
import { scannerPlugin } from './scannerPlugin';
import { convertProxyUrl, setMediaReferer } from './webviewRefererProxy';

const everything = {
  'UtilsPlugin.any': () => {},
  'NoticePlugin.any': () => {},
  'IasPlugin.any': () => {},
};

it.each<[string, () => Promise<unknown>, unknown[]]>([
  [
    'strips "file:" from a photo\'s URL',
    () => iasPlugin.recognize({ path: 'file:///x/y.jpg', ssk: 's' }),
    ['IasPlugin.recognize', '//x/y.jpg', 's'],
  ],
  [
    'passes a plain path on unchanged',
    () => iasPlugin.recognize({ path: '/x/y.jpg', ssk: 's', host: 'h', from: 1 }),
    ['IasPlugin.recognize', '/x/y.jpg', 's', 'h', 1],
  ],
  [
    'pauses after a card that is accepted without a text',
    () => iasPlugin.accept(''),
    ['IasPlugin.sendEvent', 1, 0, '', 2000],
  ],
  [
    'matches whole package names by default',
    () => utilsPlugin.checkAppInstall('com.a'),
    ['UtilsPlugin.checkAppInstall', 'com.a', true],
  ],
  [
    'rounds percentages down to whole numbers',
    () => noticePlugin.showProgressDialog({ rate: 37.8 }),
    ['NoticePlugin.showProgressDialog', 37, '提示', '', '', true],
  ],
  [
    'omits the data argument of a notification that has none',
    () => noticePlugin.showNotification({ title: 'T' }),
    ['NoticePlugin.showNotification', 'T', ''],
  ],
])('%s', async (_name, act, sent) => {
  const device = fakeDevice(everything);
  await act();
  expect(device.calls).toEqual([sent]);
});

it.each([
  [() => iasPlugin.recognize({ path: '/x.jpg' }), { status: -1, msg: '参数错误' }],
  [() => utilsPlugin.checkAppInstall(''), { status: 0, msg: '参数错误' }],
  [() => hotUpdatePlugin.download(''), '参数错误'],
])('rejects without a native call if an argument is missing (%#)', async (act, failure) => {
  const device = fakeDevice(everything);
  await expect(act()).rejects.toEqual(failure);
  expect(device.calls).toEqual([]);
});

it('distinguishes progress events from the result', async () => {
  fakeDevice({
    'HotUpdatePlugin.extract': function* () {
      for (const loaded of [1, 2, 3]) yield { lengthComputable: true, loaded, total: 3 };
      return '/www';
    },
  });
  const onProgress = vi.fn();
  expect(await hotUpdatePlugin.extract('1_2', onProgress)).toBe('/www');
  expect(onProgress).toHaveBeenCalledTimes(3);
});

it('reports a cancelled scan', async () => {
  fakeDevice({ 'ScannerPlugin.scan': () => ({ status: 1 }) });
  expect(await scannerPlugin.scan()).toEqual({ status: 1, cancelled: true });
});

describe('the media referer', () => {
  afterEach(() => document.body.replaceChildren());

  it.each([
    ['http://a.b/c d.mp3', 'app://localhost/_http_referer_a.b%2Fc%20d.mp3'],
    ['https://a.b/c', 'app://localhost/_https_referer_a.b%2Fc'],
    ['app://localhost/_http_referer_a.b', 'app://localhost/_http_referer_a.b'],
    ['img/a.png', 'img/a.png'],
  ])('%s', (address, converted) => {
    fakeDevice();
    expect(convertProxyUrl(address)).toBe(converted);
  });

  it('is applied to media that is added to the page later', async () => {
    const device = fakeDevice({ 'WebviewRefererProxy.setReferer': () => {} });
    setMediaReferer('https://media.test');
    expect(callsOf(device, 'WebviewRefererProxy.setReferer')).toEqual([['https://media.test']]);
    document.body.innerHTML = '<ul><li><img src="http://a.b/c.png"></li></ul>';
    const image = document.querySelector('img')!;
    await vi.waitFor(() => expect(image.getAttribute('src')).toBe('app://localhost/_http_referer_a.b%2Fc.png'));
    image.setAttribute('src', 'https://a.b/d.png');
    await vi.waitFor(() => expect(image.getAttribute('src')).toBe('app://localhost/_https_referer_a.b%2Fd.png'));
  });
});
