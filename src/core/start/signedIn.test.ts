import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { platform } from '../../../tests/platform';
import { requestSV } from '../requests';
import { useUser } from '../session';
import { serviceManager } from '../storage';
import { enterSignedIn } from './signedIn';

vi.mock('../push/mySocket', () => ({ useMySocket: () => {} }));

function signIn(uid: number) {
  useUser().loginEnd({ ssk: `user ${uid}`, data: { uid } });
  enterSignedIn();
}

it.each([
  ['nobody has signed in since', () => useUser().useSession('anonymous')],
  ['the next user has signed in', () => signIn(2)],
])('a request that is refused after its user has signed out is not resent if %s', async (_case, goOn) => {
  const go = fakeNavigation();
  platform.answer('selvo/system/feedback', { status: 401 });
  signIn(1);
  const sent = requestSV.post('system/feedback');
  serviceManager.clearCache();
  goOn();
  await expect(sent).rejects.toMatchObject({ kind: 'silent' });
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['user 1']);
  expect(go).not.toHaveBeenCalled();
});
