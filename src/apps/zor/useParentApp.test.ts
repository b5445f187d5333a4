import { effectScope } from 'vue';
import { expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';

it("downloads the parents' app, cancels on a tap, downloads again and opens the installer", async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  Object.assign(appConf, { packageHosts: ['https://shop.test'], dataDirectory: 'Marevo' });
  let end = () => {};
  const device = fakeDevice({
    'FileOpenerPlugin.open': () => {},
    'FileTransferPlugin.abort': () => end(),
    async *'FileTransferPlugin.download'() {
      yield { lengthComputable: true, loaded: 426, total: 1000 };
      await new Promise<void>((_, reject) => {
        end = () => reject(new Error());
      });
    },
  });
  const { systemFactory } = await import('@/device/update');
  const { useParentApp } = await import('./useParentApp');
  vi.spyOn(systemFactory, 'findApp').mockResolvedValue({ url: 'https://shop.test/marevo.apk' } as never);
  const { label, tap } = effectScope().run(useParentApp)!;
  const reads = (text: string) => vi.waitFor(() => expect(label.value).toBe(text));

  void tap();
  await reads('42%...取消下载');
  void tap();
  await reads('下载MarevoAPP');
  vi.spyOn(systemFactory, 'downloadApk').mockResolvedValue('file:///data/marevo.apk');
  void tap();
  await reads('点击安装');
  await tap();
  expect(callsOf(device, 'FileOpenerPlugin.open')).toHaveLength(1);
});
