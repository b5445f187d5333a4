import { expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { getClassroom } from '@/kits/pupil';
import { fakeDevice } from '../../../tests/fakeDevice';
import { pupil } from './pupil';

const upload = vi.fn((_request: object) => ({ response: '{"status":"ok","msg":"https://upload.test/1.jpg"}' }));
const signing = vi.fn(async (_address: string) =>
  Response.json({ status: 0, signedUrl: 'https://store.test/key?signature=1' }),
);

it.each([
  ['the upload server', {}, 'https://upload.test/index.php?r=file/upload'],
  ["the partner's storage for a partner account", { outsideHost: 147 }, 'https://store.test/key?signature=1'],
])("uploads a pupil's photo to %s, not to the classroom server", async (_where, account, url) => {
  setAppProfile({ ...useAppProfile(), pupil, uploadsAsAccount: true });
  Object.assign(appConf, {
    UPLOAD_HOST: 'https://upload.test/index.php?r=file/upload',
    signingHost: 'https://signing.test',
  });
  vi.stubGlobal('fetch', signing);
  fakeDevice({ 'FileTransferPlugin.upload': upload }).files.set('file:///p/1.jpg', '…');
  useUser().loginEnd({ ssk: 'own', data: { id: 51, utype: 1, bvssk: 'school', ...account } });
  const classroom = await getClassroom();
  await classroom.upload('file:///p/1.jpg');
  expect(upload.mock.lastCall![0]).toMatchObject({ url });
});
