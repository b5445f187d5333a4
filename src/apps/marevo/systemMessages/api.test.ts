import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { deleteMessage } from './api';

it("sends a deletion again with the child's session if the school refuses the parent's, and keeps the parent signed in", async () => {
  const bvinfo = { uid: 51, ssk: 'school', host: 'https://school.test' };
  await useUser().loginEnd({ ssk: 'parent', data: { uid: 1, children: [{ uid: 11, ssk: 'c11', bvinfo }] } });
  platform.answer('dsapi/news/delMsg', ({ params }) => ({ status: params.ssk === 'parent' ? 401 : 0 }));
  await deleteMessage('m');
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['parent', 'school']);
  expect(useUser().user.ssk).toBe('parent');
});
