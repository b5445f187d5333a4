import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { attempt } from '@/core/requests/transport';
import { localStorage } from '@/core/storage';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { offerPackage } from './fullUpdate';
import { fetchHotUpdate, promptHotUpdate } from './hotUpdate';
import { checkUpdate, shouldPromptUpdate, versionData, type AppUpdateOffer } from './offer';
import { downloadUpdateApk } from './packages';

vi.mock('@/core/requests/transport', async (original) => ({ ...(await original<object>()), attempt: vi.fn() }));

const store = 'https://store.test';
const offer: AppUpdateOffer = {
  updateType: 0,
  force: 0,
  version: '2.6.0',
  feature: '更快',
  url: `${store}/marevo.apk`,
  size: 2_097_152,
  No: 2600000,
  sNo: 2600000,
};
const patch = { incrementUrl: `${store}/marevo.patch`, currentToken: 'INSTALLED', fileToken: 'new' };

/** An Android phone on which every download works, with the actions that an update needs. */
function phone(actions: Parameters<typeof fakeDevice>[0] = {}) {
  return fakeDevice({
    'FilePlugin.md5': () => 'new',
    'FileOpenerPlugin.open': () => {},
    'SystemPlugin.exitApp': () => {},
    'NoticePlugin.create': () => ({ id: 1 }),
    'UtilsPlugin.getAppMD5': () => ({ status: 0, data: 'installed' }),
    'UtilsPlugin.applyPatchUpdate': () => ({ status: 0, data: '/merged.apk' }),
    ...actions,
  });
}

const downloads = (device: ReturnType<typeof phone>) =>
  callsOf(device, 'FileTransferPlugin.download').map(([request]) => (request as { url: string }).url);

const dialog = () => vi.waitUntil(() => usePrompt().dialogs.at(-1));
const tap = async (text: string) => {
  const shown = await dialog();
  shown.tap(shown.buttons.find((button) => button.text === text)!);
};

beforeEach(() => {
  Object.assign(appConf, { packageHosts: [store], storeHost: store, dataDirectory: 'Marevo' });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  vi.spyOn(console, 'warn').mockReturnValue();
});

it.each([
  ['never declined', {}, undefined, '2024-05-05', true],
  ['declined today', {}, 2600000, '2024-05-05', false],
  ['declined yesterday', {}, 2600000, '2024-05-06', true],
  ['an older version declined today', {}, 2590000, '2024-05-05', true],
  ['forced', { force: 1 }, 2600000, '2024-05-05', true],
])('decides whether to prompt for an update: %s', (_name, change, declined, today, isTold) => {
  localStorage.set('upgrade_no', declined ?? null);
  localStorage.set('upgrade_no_time', new Date('2024-05-05T08:00').getTime());
  expect(shouldPromptUpdate({ ...offer, ...change }, new Date(`${today}T20:00`).getTime())).toBe(isTold);
});

it("doesn't prompt again for a declined update in a sub-app", () => {
  useAppProfile().name = 'zor';
  localStorage.set('upgrade_no', offer.No);
  localStorage.set('upgrade_no_time', 1);
  expect(shouldPromptUpdate(offer)).toBe(false);
  expect(shouldPromptUpdate({ ...offer, No: offer.No + 1 })).toBe(true);
});

it('keeps the last offer until the store has another or none', async () => {
  const answer = vi.mocked(attempt);
  answer.mockResolvedValueOnce({ status: 0, data: { apps: [{ ...offer, No: '2600000' }] } });
  expect((await checkUpdate()).update?.No).toBe(2600000);
  answer.mockResolvedValueOnce({ status: 0, data: {} });
  await checkUpdate();
  answer.mockResolvedValueOnce({ status: 5, msg: '稍后再试' });
  await expect(checkUpdate()).rejects.toMatchObject({ msg: '稍后再试' });
  expect(versionData.update?.No).toBe(2600000);
  expect(answer).toHaveBeenCalledTimes(3);
  await checkUpdate({ fresh: false });
  expect(answer).toHaveBeenCalledTimes(3);
  answer.mockResolvedValueOnce({ status: 0, data: { apps: [] } });
  expect((await checkUpdate()).update).toBeUndefined();
});

const elsewhere = 'https://elsewhere.test/marevo.apk';

it.each([
  ['is ignored if its package is from elsewhere', 'Android', { url: elsewhere }, false],
  ['is ignored if its package is served over plain HTTP', 'Android', { url: 'http://store.test/marevo.apk' }, false],
  [
    'is ignored if its URL has another host for the phone',
    'Android',
    { url: `${store}\\@elsewhere.test/a.apk` },
    false,
  ],
  ['is kept on an iPhone, where its URL is a store page', 'iPhone', { url: 'itms-apps://store.test/app' }, true],
])('an offer %s', async (_name, agent, change, isKept) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  vi.mocked(attempt).mockResolvedValueOnce({ status: 0, data: { apps: [{ ...offer, ...change }] } });
  expect(Boolean((await checkUpdate()).update)).toBe(isKept);
});

describe('the package', () => {
  it.each([
    ['is built from a matching patch', patch, {}, 'file:///merged.apk', [patch.incrementUrl]],
    [
      'is downloaded in full if the patch is for another build',
      { ...patch, currentToken: 'other' },
      {},
      'file:///data/Marevo/update/marevo.apk',
      [offer.url],
    ],
    [
      'is downloaded in full if the patch is from elsewhere',
      { ...patch, incrementUrl: 'https://elsewhere.test/marevo.patch' },
      {},
      'file:///data/Marevo/update/marevo.apk',
      [offer.url],
    ],
    [
      'is downloaded in full if patching fails',
      patch,
      { 'UtilsPlugin.applyPatchUpdate': () => ({ status: 1 }) },
      'file:///data/Marevo/update/marevo.apk',
      [patch.incrementUrl, offer.url],
    ],
  ])('%s', async (_name, change, actions, file, asked) => {
    const device = phone(actions);
    expect(await downloadUpdateApk({ ...offer, ...change })).toBe(file);
    expect(downloads(device)).toEqual(asked);
  });

  it('is downloaded in full on the next try if its patch is damaged', async () => {
    phone({
      'UtilsPlugin.applyPatchUpdate': () => {
        throw new Error('damaged');
      },
    });
    const patched = { ...offer, ...patch };
    await expect(downloadUpdateApk(patched)).rejects.toThrow();
    expect(await downloadUpdateApk(patched)).toBe('file:///data/Marevo/update/marevo.apk');
  });

  it('is reused only for the same build with the same MD5', async () => {
    const device = phone();
    await downloadUpdateApk(offer);
    await downloadUpdateApk(offer);
    expect(downloads(device)).toHaveLength(1);
    await downloadUpdateApk({ ...offer, No: 2700000 });
    expect(downloads(device)).toHaveLength(2);
    await downloadUpdateApk({ ...offer, No: 2700000, fileToken: 'new' });
    expect(downloads(device)).toHaveLength(3);
  });

  it.each([
    ['wrong MD5', { fileToken: 'another' }],
    ['served over plain HTTP', { url: 'http://store.test/marevo.apk' }],
    ['from elsewhere', { url: elsewhere }],
  ])('is rejected: %s', async (_name, change) => {
    const device = phone();
    await expect(downloadUpdateApk({ ...offer, ...change })).rejects.toThrow();
    expect(device.files.size).toBe(0);
  });

  it('may have another size than the offer states, because that is only displayed', async () => {
    const device = phone({
      'FileTransferPlugin.download': function* ({ url, target }) {
        device.files.set(target, url);
        yield { lengthComputable: true, loaded: 100, total: 100 };
      },
    });
    expect(await downloadUpdateApk(offer)).toMatch(/marevo.apk$/);
  });

  it('reports download progress in steps, and 100 % only once', async () => {
    phone({
      'FileTransferPlugin.download': function* () {
        for (const loaded of [0.2, 0.6, 0.9, 50, 100, 100]) yield { lengthComputable: true, loaded, total: 100 };
        throw new Error('enough');
      },
    });
    const seen: number[] = [];
    await downloadUpdateApk(offer, { onProgress: ({ loaded }) => seen.push(loaded) }).catch(() => {});
    expect(seen).toEqual([0.6, 50, 100]);
  });
});

describe('a new version on Android', () => {
  it('is installed in the background once the parent agrees', async () => {
    const device = phone();
    const done = offerPackage(offer);
    expect((await dialog()).body).toBe('版本:2.6.0\n更快');
    await tap('确定');
    await done;
    expect(callsOf(device, 'FileOpenerPlugin.open')).toEqual([['file:///data/Marevo/download/marevo.apk']]);
    expect(callsOf(device, 'NoticePlugin.cancel')).toEqual([[1]]);
    expect(callsOf(device, 'SystemPlugin.exitApp')).toEqual([]);
  });

  it('shows a toast if the download fails', async () => {
    const device = phone({
      'FileTransferPlugin.download': () => {
        throw new Error('offline');
      },
    });
    const done = offerPackage(offer);
    await tap('确定');
    await done;
    expect(callsOf(device, 'FileOpenerPlugin.open')).toEqual([]);
    expect(usePrompt().tips.map(({ text }) => text)).toEqual(['更新失败，请稍后重试']);
  });

  it("isn't downloaded or offered again if the parent declines", async () => {
    const device = phone();
    const done = offerPackage(offer);
    await tap('取消');
    await done;
    expect(downloads(device)).toEqual([]);
    expect(shouldPromptUpdate(offer)).toBe(false);
  });

  it('has its patch downloaded before the prompt', async () => {
    const device = phone();
    const done = offerPackage({ ...offer, ...patch });
    await dialog();
    expect(downloads(device)).toEqual([patch.incrementUrl]);
    await tap('确定');
    await done;
    expect(callsOf(device, 'FileOpenerPlugin.open')).toEqual([['file:///merged.apk']]);
  });

  it('is fully downloaded before a sub-app prompts, and not again on its update screen', async () => {
    Object.assign(useAppProfile(), { name: 'pluvo', packageFolder: 'update' });
    const device = phone({ 'PermissionPlugin.check': () => false });
    const done = offerPackage(offer);
    await dialog();
    expect(downloads(device)).toEqual([offer.url]);
    await tap('确定');
    await done;
    expect(callsOf(device, 'FileOpenerPlugin.open')).toHaveLength(1);
    expect(await downloadUpdateApk(offer)).toBe('file:///data/Marevo/update/marevo.apk');
    expect(downloads(device)).toEqual([offer.url]);
  });

  it.each([
    ['', 'marevo', true],
    [', also in a sub-app without the storage permission', 'pluvo', false],
  ] as const)('cannot be postponed if it is forced, and can be retried%s', async (_what, app, isGranted) => {
    useAppProfile().name = app;
    let failures = 1;
    const device = phone({
      'PermissionPlugin.request': () => isGranted,
      'FileOpenerPlugin.open': () => {
        if (failures--) throw new Error('refused');
      },
    });
    const done = offerPackage({ ...offer, force: 1 });
    await tap('升级');
    await vi.waitUntil(() => usePrompt().dialogs.at(-1)?.body === '更新失败');
    await tap('重试');
    await done;
    // A package that the installer rejected is downloaded again.
    expect(downloads(device)).toHaveLength(2);
    expect(callsOf(device, 'SystemPlugin.exitApp')).toHaveLength(1);
  });

  it("doesn't lock the user out if it is forced, but its package is refused", async () => {
    const device = phone();
    const done = offerPackage({ ...offer, force: 1, fileToken: 'another' });
    await tap('升级');
    await vi.waitUntil(() => usePrompt().dialogs.at(-1)?.body === '更新失败');
    await tap('取消');
    await done;
    expect(callsOf(device, 'SystemPlugin.exitApp')).toEqual([]);
  });

  it.each([
    ['again at the next start if it is forced, because the installer may have rejected it as damaged', undefined, 2],
    ['only once if it is forced and its MD5 is right, although the user closed the installer', 'new', 1],
  ])('is downloaded %s', async (_when, fileToken, times) => {
    const device = phone();
    for (let starts = 0; starts < 2; starts++) {
      const done = offerPackage({ ...offer, force: 1, fileToken });
      await tap('升级');
      await done;
    }
    expect(downloads(device)).toHaveLength(times);
    expect(callsOf(device, 'FileOpenerPlugin.open')).toHaveLength(2);
  });
});

describe('hot updates', () => {
  const pages = { ...offer, updateType: 1, No: appConf.appVersion.no, sNo: 2521999 };
  const hotUpdate = { version: '2.6.0', no: 2521952, sno: 2521999, path: '/updates/2521952_2521999/www', tries: 0 };
  const extract = (version: string) => `/updates/${version}/www`;
  const stored = () => localStorage.getObject('appUpdateData').hotUpdate;

  it('are downloaded in the background with retries, for the next start', async () => {
    vi.useFakeTimers();
    let failures = 2;
    const device = phone({
      'HotUpdatePlugin.extract': extract,
      'HotUpdatePlugin.download': () => {
        if (failures--) throw 'offline';
      },
    });
    const done = fetchHotUpdate(pages);
    await vi.advanceTimersByTimeAsync(120_000);
    await done;
    vi.useRealTimers();
    expect(stored()).toEqual(hotUpdate);
    expect(callsOf(device, 'HotUpdatePlugin.redirect')).toEqual([]);
  });

  it('are applied immediately when the parent starts the update', async () => {
    const device = phone({ 'HotUpdatePlugin.extract': extract });
    const done = promptHotUpdate(pages);
    expect((await dialog()).body).toBe('更快\n(文件大小2.00MB)');
    await tap('升级');
    await done;
    expect(stored()).toEqual(hotUpdate);
    expect(callsOf(device, 'HotUpdatePlugin.redirect')).toHaveLength(1);
  });

  it.each([
    [
      'they could not be unpacked',
      () => {
        throw 'broken';
      },
    ],
    [
      'the full storage had no room for their record',
      () =>
        vi.stubGlobal('localStorage', {
          getItem: () => null,
          setItem() {
            vi.unstubAllGlobals();
            throw new Error('full');
          },
        }),
    ],
  ])('are unpacked again if %s', async (_why, fail) => {
    let failures = 1;
    const device = phone({
      'HotUpdatePlugin.extract': (version: string) => {
        if (failures--) fail();
        return extract(version);
      },
    });
    const done = promptHotUpdate(pages);
    await tap('升级');
    await tap('重试');
    await done;
    expect(stored()).toEqual(hotUpdate);
    expect(callsOf(device, 'HotUpdatePlugin.redirect')).toHaveLength(1);
  });

  it.each([
    ['made for another build', { No: 2600000 }],
    ['from elsewhere', { url: 'https://elsewhere.test/www.zip' }],
    ['known not to start', { sNo: 2521998 }],
  ])('are ignored if they are %s', async (_name, change) => {
    localStorage.set('appUpdateData', { refusedSno: 2521998 });
    const device = phone({ 'HotUpdatePlugin.extract': extract });
    await fetchHotUpdate({ ...pages, ...change });
    expect(device.calls).toEqual([]);
  });
});
