import { beforeEach, expect, it, vi } from 'vitest';
import { busyText } from '@/core/exclusive';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { useFamily } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { resetChildPassword } from './resetChildPassword';

vi.mock('@/core/text/crypto', () => ({ md5: String, returnRsa: async (text: unknown) => `rsa(${text})` }));

beforeEach(() => void fakeNavigation());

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

it("a child's password is not sent while an older one is, and after a lost reply is sent again with a new session", async () => {
  let lose = () => {};
  platform.answer('dsapi/user/resetChildPwd', () => new Promise((_, reject) => (lose = () => reject(new Error()))));
  useUser().loginEnd({ data: { uid: 9, children: [{ uid: 2, ssk: 'child', bvinfo: east }] } });
  const child = useFamily().children[0]!;
  const older = resetChildPassword(child, 'older');
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  await expect(resetChildPassword(child, 'newer')).rejects.toMatchObject({ msg: busyText });
  lose();
  await expect(older).rejects.toMatchObject({ kind: 'silent' });
  expect(usePrompt().dialogs[0]?.body).toContain('新密码可能已生效');
  expect(JSON.stringify(lokiService.getKey('user'))).not.toContain('classroom');

  platform.answer('parents/user/GetBvUserInfoBySSK', { data: { ...east, ssk: 'renewed' } });
  platform.answer('dsapi/user/resetChildPwd');
  await resetChildPassword(child, 'newer');
  const sent = platform.calls.filter(({ route }) => route === 'dsapi/user/resetChildPwd');
  expect(sent.map(({ params }) => params.ssk)).toEqual(['classroom', 'renewed']);
});
