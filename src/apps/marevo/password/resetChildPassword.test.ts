import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { platform } from '../../../../tests/platform';
import { resetChildPassword } from './resetChildPassword';

vi.mock('@/core/text/crypto', () => ({ md5: String, returnRsa: async (text: unknown) => `rsa(${text})` }));

const east = { uid: 20, host: 'https://east.test', ssk: 'classroom' };

it.each([
  ["on the child's classroom server", east, 'https://east.test', 'classroom'],
  ['on the classroom server, after fetching the missing session', { uid: 20 }, 'https://east.test', 'classroom'],
  ['on the academy platform if the child has no classroom account', undefined, 'https://academy.test', 'child'],
])(
  "a child's password is set %s, and a classroom session that this ended is replaced",
  async (_where, bvinfo, host, ssk) => {
    const account = 'parents/user/GetBvUserInfoBySSK';
    platform.answer(account, { data: east });
    platform.answer('dsapi/user/resetChildPwd', () => {
      platform.answer(account, { data: { ...east, ssk: 'renewed' } });
      return {};
    });
    platform.answer('selvo/user/resetChildPwd');
    useUser().loginEnd({ data: { uid: 9, children: [{ uid: 2, ssk: 'child', bvinfo }] } });
    await resetChildPassword(useFamily().children[0]!, 'new');
    await vi.waitFor(() => expect(useFamily().children[0]!.bvinfo?.ssk).toBe(bvinfo && 'renewed'));
    expect(platform.calls.find(({ route }) => route !== account)).toMatchObject({
      host,
      params: { ssk, 'data[pid]': 'rsa(9)', 'data[pwd]': 'rsa(new)', 'data[repeatPwd]': 'rsa(new)' },
    });
  },
);
