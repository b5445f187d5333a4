import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { markSignedIn, Role, sessions } from '@/core/session';
import { platform } from '../../../tests/platform';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { $fileTransfer } from '.';
import { extensionOf } from './names';
import { sendData } from './sendData';
import { storeOf } from './store';

const parent = { uid: 7, utype: Role.parent };

it.each([
  [{ uploadType: 'txoss' }, undefined, 'txoss'],
  [{ uploadType: 'other', outsideHost: 147 }, undefined, 'server'],
  [{ outsideHost: '147' }, undefined, 'ctoss'],
  [{ outsideHost: 132 }, parent, 'txoss'],
  [{}, parent, 'server'],
  [undefined, parent, 'alioss'],
  [undefined, { ...parent, uploadType: 'ctoss' }, 'ctoss'],
  [undefined, undefined, 'server'],
])('files for %o, with %o signed in, go to %s', (userInfo, account, store) => {
  expect(storeOf(userInfo, account)).toBe(store);
});

it.each([
  ['image/jpeg', 'jpeg'],
  ['audio/webm;codecs=opus', 'webm'],
  ['application/vnd.ms-excel', 'xls'],
  ['', ''],
])('%s has the extension "%s"', (type, extension) => expect(extensionOf(type)).toBe(extension));

describe('uploading a file from the phone', () => {
  const signing = vi.fn(async (_address: string) =>
    Response.json({ status: '0', signedUrl: 'https://store.test/key?signature=1' }),
  );
  const upload = vi.fn();

  beforeEach(() => {
    Object.assign(sessions, { ssk: 'parent', account: parent });
    Object.assign(appConf, {
      signingHost: 'https://signing.test',
      UPLOAD_HOST: 'https://upload.test/index.php?r=file/upload',
    });
    vi.stubGlobal('fetch', signing);
    vi.spyOn(console, 'warn').mockReturnValue();
    upload.mockReturnValue({ response: '{"status":"ok","msg":"https://upload.test/1.jpg"}' });
    const device = fakeDevice({ 'FileTransferPlugin.upload': upload });
    device.files.set('file:///p/1712345678901.jpg', '…').set('file:///p/img_1234.jpg', '…');
  });

  it("uses the URL from the store's signing service", async () => {
    const address = await $fileTransfer.upload('file:///p/img_1234.jpg', { userInfo: { uid: 5, uploadType: 'ctoss' } });
    expect(address).toBe('https://store.test/key');
    expect(new URL(signing.mock.lastCall![0]).searchParams.get('fileName')).toMatch(
      /^5\/answerexercise\/5\d{13,17}\.jpg$/,
    );
    expect(upload.mock.lastCall![0]).toMatchObject({ method: 'PUT', headers: { 'x-amz-acl': 'public-read' } });
  });

  it.each([
    ['1712345678901.jpg', /^5\/tutor\/1712345678901\.jpg$/],
    ['img_1234.jpg', /^5\/tutor\/\d{13}-img_1234\.jpg$/],
  ])('keeps the name %s only if it is unique', async (name, key) => {
    const userInfo = { uid: 5, uploadType: 'txoss', host: appConf.domain, ssk: 'child' };
    await $fileTransfer.upload(`app://localhost/_app_file_/p/${name}`, { from: 'tutor', userInfo });
    const { origin, searchParams } = new URL(signing.mock.lastCall![0]);
    expect([origin, searchParams.get('ssk')]).toEqual([appConf.domain, 'child']);
    expect(searchParams.get('fileName')).toMatch(key);
  });

  it("posts a form to the platforms' own server", async () => {
    const address = await $fileTransfer.upload('file:///p/img_1234.jpg', {
      userInfo: { uid: 5 },
      from: 'answerExercise',
      examID: 3,
    });
    expect(address).toBe('https://upload.test/1.jpg');
    expect(upload.mock.lastCall![0]).toMatchObject({
      url: appConf.UPLOAD_HOST,
      fileKey: 'uploadedfile',
      fileName: 'img_1234.jpg',
      params: { uid: 5, from: 'answerExercise', examID: 3 },
    });
  });

  it.each([
    ['a drawing', 'data:image/png;base64,iVBORw0KGgo=', 'png'],
    ['a recording', new Blob(['voice'], { type: 'audio/mp3' }), 'mp3'],
  ])(
    'writes %s to a temporary file, uploads it to the same server and deletes it',
    async (_what, source, extension) => {
      const device = fakeDevice({
        'FileTransferPlugin.upload': (sent) => (device.files.get(sent.path) ? upload(sent) : undefined),
      });
      expect(await $fileTransfer.upload(source, { userInfo: { uid: 5 } })).toBe('https://upload.test/1.jpg');
      expect(upload.mock.lastCall![0]).toMatchObject({
        url: appConf.UPLOAD_HOST,
        fileName: expect.stringMatching(`^\\d{13}\\.${extension}$`),
      });
      expect(device.files.size).toBe(0);
    },
  );

  it('uses the cloud store with temporary credentials, cached per account', async () => {
    const store = {
      endpoint: 'https://oss.test',
      bucket: 'usual',
      publicUrl: 'https://usual.test',
      credentialsUrl: 'https://lender.test/?r=lend',
    };
    Object.assign(appConf, { objectStore: store });
    const keys = { AccessKeyId: 'id', AccessKeySecret: 'secret', SecurityToken: 'token', domain: 'https://files.test' };
    const lend = vi
      .spyOn(platform, 'take')
      .mockImplementation(async () => ({ status: 0, systime: 5_000, data: { ...keys, Expiration: 5_000 + 200_000 } }));
    const put = vi.fn((_request: object) => ({ status: 0 }));
    fakeDevice({ 'ObjectStorePlugin.upload': put, 'DevicePlugin.info': () => ({ uuid: 'phone' }) });
    vi.useFakeTimers({ now: new Date(2024, 4, 3) });

    const send = () => $fileTransfer.upload('file:///p/1712345678901.jpg', { from: 'tutor' });
    const objectKey = 'content/resource/20240503/7/tutor/1712345678901.jpg';
    expect(await send()).toBe(`https://files.test/${objectKey}`);
    expect(put.mock.lastCall![0]).toEqual({
      bucket: 'usual',
      endPoint: store.endpoint,
      objectKey,
      filePath: '/p/1712345678901.jpg',
      domain: keys.domain,
      accessKeyId: 'id',
      accessKeySecret: 'secret',
      securityToken: 'token',
    });
    expect(lend.mock.lastCall![0].url).toMatch(/^https:\/\/lender\.test\/\?r=lend&.*&mac=phone&.*&ssk=parent&uid=7&/);

    await send();
    expect(lend).toHaveBeenCalledTimes(1);
    vi.advanceTimersByTime(20_000);
    await send();
    expect(lend).toHaveBeenCalledTimes(2);
    sessions.ssk = 'another parent';
    await send();
    expect(lend).toHaveBeenCalledTimes(3);
    vi.useRealTimers();
  });

  it('never settles if the user signs out meanwhile, so that the next user does not send the URL', async () => {
    const settled = vi.fn();
    const send = () => $fileTransfer.upload('file:///p/img_1234.jpg', { userInfo: { uid: 5, uploadType: 'ctoss' } });
    markSignedIn();
    send().then(settled, settled);
    sessions.signIn = undefined;
    await send();
    expect(settled).not.toHaveBeenCalled();
  });

  it("never sends a session to a host that isn't configured", async () => {
    const userInfo = { uid: 5, uploadType: 'txoss', host: 'https://elsewhere.test', ssk: 'child' };
    signing.mockClear();
    await expect($fileTransfer.upload('file:///p/img_1234.jpg', { userInfo })).rejects.toMatchObject({
      msg: '上传失败',
    });
    expect(signing).not.toHaveBeenCalled();
  });

  it.each([
    ['', '上传失败'],
    ['app://localhost/_app_file_/p/gone.jpg', '上传失败'],
    ['file:///p/page.HTML', '不支持该类型文件上传'],
  ])('"%s" fails with "%s"', async (source, msg) => {
    await expect($fileTransfer.upload(source)).rejects.toMatchObject({ msg });
  });
});

it('gives up an upload from a browser only after 30 seconds without progress', async () => {
  vi.useFakeTimers();
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue();
  const abort = vi.spyOn(XMLHttpRequest.prototype, 'abort').mockReturnValue();
  void sendData({ url: 'https://upload.test', method: 'PUT', body: new Blob(['video']) });
  for (let report = 0; report < 3; report++) {
    vi.advanceTimersByTime(20_000);
    (send.mock.contexts[0] as XMLHttpRequest).upload.dispatchEvent(new ProgressEvent('progress'));
  }
  expect(abort).not.toHaveBeenCalled();
  vi.advanceTimersByTime(31_000);
  expect(abort).toHaveBeenCalled();
  vi.useRealTimers();
});

it('caches a downloaded document and opens the cached copy', async () => {
  Object.assign(appConf, { dataDirectory: 'Marevo' });
  const device = fakeDevice({ 'FileOpenerPlugin.open': () => {} });
  expect(await $fileTransfer.check('https://a.b/cards/1.pdf')).toBe(false);
  await $fileTransfer.download('https://a.b/cards/1.pdf?v=2');
  expect(await $fileTransfer.check('https://a.b/cards/1.pdf')).toBe(true);
  await $fileTransfer.open('https://a.b/cards/1.pdf');
  expect(callsOf(device, 'FileOpenerPlugin.open')).toEqual([['file:///data/Marevo/cache/cards/1.pdf']]);
});

it('keeps the copy of a document in the cache if its URL has encoded slashes, which the phone decodes', async () => {
  Object.assign(appConf, { dataDirectory: 'Marevo' });
  const device = fakeDevice();
  await $fileTransfer.download('https://a.b/cards/..%2F..%2f..%5Cjs%5capp.js');
  expect([...device.files.keys()]).toEqual(['file:///data/Marevo/cache/cards/.._.._.._js_app.js']);
});

it.each([
  'https://a.b/x.apk',
  'https://a.b/x.%61PK%3F.pdf',
  'https://a.b/%ZZ.%61pk',
  'https://a.b/x.apk%3F/1.pdf',
  'javascript:alert(1)',
])('refuses to download the document %s, because opening it would install or run it', async (url) => {
  const device = fakeDevice();
  await expect($fileTransfer.download(url)).rejects.toMatchObject({ msg: '不支持下载该类型文件' });
  expect(device.files.size).toBe(0);
});
