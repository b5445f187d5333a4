import { beforeEach, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { useAppProfile } from '@/core/profile';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';

const offer = { updateType: 0, url: 'https://shop.test/a.apk', version: '3.0', No: 9 } as never;

let systemFactory: typeof import('@/device/update')['systemFactory'];
let useUpdate: typeof import('./update')['useUpdate'];

beforeEach(async () => {
  // Import late, because the module reads the installed build when it loads.
  ({ systemFactory } = await import('@/device/update'));
  ({ useUpdate } = await import('./update'));
  Object.assign(appConf, { packageHosts: ['https://shop.test'], dataDirectory: 'Marevo' });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
});

const offers = (update?: object) =>
  vi.spyOn(systemFactory, 'checkUpdate').mockResolvedValue({ checkTime: 1, update: update as never });

async function tap(label: string) {
  const update = useUpdate();
  update.tap();
  await vi.waitFor(() => expect(update.label).toBe(label));
}

it('a hot update does not count as a newer version, and a failed check can be retried', async () => {
  fakeDevice();
  offers({ updateType: 1 });
  await tap('已是最新版本');
  useUpdate().begin();
  vi.spyOn(systemFactory, 'checkUpdate').mockRejectedValueOnce(new Error());
  await tap('检查失败  点击重试');
  await tap('已是最新版本');
});

it('a package download can be cancelled and restarted, and is installed even after the screen was left', async () => {
  let end = () => {};
  const device = fakeDevice({
    'PermissionPlugin.check': () => true,
    'PermissionPlugin.request': () => true,
    'FileOpenerPlugin.open': () => {},
    'FileTransferPlugin.abort': () => end(),
    async *'FileTransferPlugin.download'() {
      yield { lengthComputable: true, loaded: 426, total: 1000 };
      await new Promise<void>((_, reject) => {
        end = () => reject(new Error());
      });
    },
  });
  offers(offer);
  await tap('发现新版本  点击下载');
  await tap('42%...取消下载');
  await tap('发现新版本  点击下载');

  vi.spyOn(systemFactory, 'downloadUpdateApk').mockResolvedValue('file:///data/a.apk');
  useUpdate().tap();
  useUpdate().begin();
  await vi.waitFor(() => expect(callsOf(device, 'FileOpenerPlugin.open')).toHaveLength(1));
  expect(useUpdate().label).toBe('点击安装');
});

it.each([
  ['the page that the main app is offered', 'marevo', 'https://shop.test/a.apk'],
  ["a sub-app's App Store page, because its offer may be the Android package", 'pluvo', 'itms-apps://store.test/pluvo'],
] as const)('an update on an iPhone opens %s', async (_what, name, page) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  useAppProfile().name = name;
  appConf.APPSTORE_URL = 'itms-apps://store.test/pluvo';
  offers(offer);
  await tap('有新的版本');
  expect(open.mock.calls.map(([url]) => url)).toEqual([page]);
});
