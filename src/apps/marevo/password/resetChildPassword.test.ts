import { expect, it, vi } from 'vitest';
import { request, requestP, requestPV } from '@/core/requests';
import { useUser } from '@/core/session';
import { resetChildPassword } from './resetChildPassword';

vi.mock('@/core/text/crypto', () => ({ md5: String, returnRsa: async (text: unknown) => `rsa(${text})` }));

const data = { pid: 'rsa(9)', pwd: 'rsa(new)', repeatPwd: 'rsa(new)' };
const east = { _host: 'https://east.test/index.php?r=dsapi/', ssk: 'classroom', data };
const account = { uid: 20, host: 'https://east.test', ssk: 'classroom' };

it.each([
  ['on its classroom server', account, request, east],
  ['there, too, when its session is still to be fetched', { uid: 20 }, request, east],
  ['on the academy platform without a classroom account', undefined, requestPV, { ssk: 'child', data }],
])('a child\'s password is set %s', async (_where, bvinfo, service, params) => {
  vi.spyOn(requestP, 'jsonp').mockResolvedValue({ data: account });
  const post = vi.spyOn(service, 'post').mockResolvedValue({ data: undefined });
  useUser().loginEnd({ data: { uid: 9, children: [{ uid: 2, ssk: 'child', bvinfo }] } });
  await resetChildPassword(useUser().children[0]!, 'new');
  expect(post).toHaveBeenCalledWith('user/resetChildPwd', params);
});
