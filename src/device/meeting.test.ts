import { expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { callsOf, fakeDevice } from '../../tests/fakeDevice';
import { startLive } from './meeting';

const room = { roomID: 88, account: '陈@x', password: 'a&b#c%2B' };

it("starts the meeting app with the room's details", async () => {
  const device = fakeDevice({ 'UtilsPlugin.checkAppInstall': () => ({ status: 0 }) });
  expect(await startLive(room)).toBe(true);
  const [[{ uri, clearTop }]] = callsOf(device, 'UtilsPlugin.startActivityByUri') as any;
  expect(clearTop).toBe(true);
  expect(uri).toMatch(
    /^com\.qlbanvo\.varnelo:\/\/\?lang=&roomID=88&account=陈@x&password=a%26b%23c%2B&visitorFlag=0&encryptPwdFlag=1&server=&userParameter=1&rnd=\d+$/,
  );
});

it("opens the download page if the meeting app isn't installed", async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  appConf.downloadPage = 'https://market.test/dl.php';
  const device = fakeDevice({
    'UtilsPlugin.checkAppInstall': () => ({ status: 1 }),
    'BrowserPlugin.openOutside': () => {},
  });
  expect(await startLive(room)).toBe(false);
  expect(callsOf(device, 'BrowserPlugin.openOutside')).toEqual([
    ['https://market.test/dl.php?p=air.com.qlbanvo.varnelo'],
  ]);
});
