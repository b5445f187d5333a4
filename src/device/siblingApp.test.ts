import { expect, it, vi } from 'vitest';
import { fakeDevice } from '../../tests/fakeDevice';
import { openOrDownloadApp } from './siblingApp';

const phone = vi.hoisted(() => ({ isIPhone: false }));
vi.mock('@/core/native/environment', async (original) => ({
  ...(await original<object>()),
  isIOS: () => phone.isIPhone,
  isAndroid: () => !phone.isIPhone,
}));

const zor = { packageName: 'com.qelv.trevin', scheme: 'wkzor', storeUrl: 'itms-apps://zor', ssk: 'a&b=1' };

it.each([
  [
    'an Android phone where it is installed',
    false,
    true,
    ['UtilsPlugin.startApp', { packageName: zor.packageName, data: '{"ssk":"a&b=1"}' }],
    false,
  ],
  [
    "an Android phone where it isn't installed",
    false,
    false,
    ['BrowserPlugin.openOutside', expect.stringContaining('?p=com.qelv.trevin')],
    true,
  ],
  ['an iPhone where it is installed', true, true, ['BrowserPlugin.openOutside', 'wkzor://?ssk=a%26b%3D1'], false],
  ["an iPhone where it isn't installed", true, false, ['BrowserPlugin.openOutside', zor.storeUrl], true],
])(
  'opens the app with the session, or else its download page, on %s',
  async (_, isIPhone, isThere, last, isMissing) => {
    phone.isIPhone = isIPhone;
    const device = fakeDevice({
      'UtilsPlugin.checkAppInstall': () => ({ status: isThere ? 0 : 1 }),
      'UtilsPlugin.startApp': () => {},
      'BrowserPlugin.canOpen': () => isThere,
      'BrowserPlugin.openOutside': () => {},
    });
    const onMissing = vi.fn();
    await openOrDownloadApp({ ...zor, onMissing });
    expect(device.calls.at(-1)).toEqual(last);
    expect(onMissing).toHaveBeenCalledTimes(Number(isMissing));
  },
);
