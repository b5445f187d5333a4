import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { deleteMessage } from './api';

const child = { uid: 11, ssk: 'c11', bvinfo: { uid: 51, ssk: 'school', host: 'https://school.test' } };

it.each([
  ["is sent again with the child's session if the school refuses the parent's", [child], ['parent', 'school'], false],
  ['opens the sign-in if the session of a parent without a child is lost', [], ['parent'], true],
])('a deletion %s', async (_case, children, sessions, isSignedOut) => {
  const go = fakeNavigation();
  await useUser().loginEnd({ ssk: 'parent', data: { uid: 1, children } });
  platform.answer('dsapi/news/delMsg', ({ params }) => ({ status: params.ssk === 'parent' ? 401 : 0 }));
  await Promise.race([deleteMessage('m'), new Promise((resolve) => setTimeout(resolve, 50))]);
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(sessions);
  expect(go).toHaveBeenCalledTimes(isSignedOut ? 1 : 0);
});
