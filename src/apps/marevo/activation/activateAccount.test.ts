import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser, type ClassroomAccount } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { platform } from '../../../../tests/platform';
import { needActivate, showActivate } from './activateAccount';

vi.mock('@/core/text/crypto', () => ({ md5: String, returnRsa: async (text: unknown) => `rsa ${text}` }));

beforeEach(() => platform.answer('dsapi/user/activeChild'));

function childWith(account: Partial<ClassroomAccount>) {
  const bvinfo = { uid: 10, ssk: 'child', host: 'https://east.test', status: 0, activeStatus: 0, ...account };
  useUser().loginEnd({ data: { uid: 9, children: [{ uid: 1, uname: 'a', bvinfo }] } });
  return useFamily().childS!;
}

const buttons = () =>
  usePrompt()
    .dialogs.at(-1)
    ?.buttons.map(({ text }) => text);
const tap = (text: string) => {
  const dialog = usePrompt().dialogs.at(-1)!;
  const button = dialog.buttons.find((one) => one.text === text)!;
  dialog.tap(button);
  dialog.tap(button);
};

it.each([
  [1, ['知道了']],
  [0, ['关闭', '设置孩子登录密码']],
])('a double tap activates only once (child has a password: %i)', async (isUpdatePwd, next) => {
  const child = childWith({ isUpdatePwd });
  const activated = vi.fn();
  await showActivate(child, activated);
  tap('确定激活');
  await vi.waitFor(() => expect(buttons()).toEqual(next));
  expect(platform.calls).toMatchObject([{ host: 'https://east.test', params: { pid: 'rsa 9', ssk: 'child' } }]);
  expect(activated).toHaveBeenCalledOnce();
  expect(needActivate(child)).toBe(false);
});

it('does not offer activation for a suspended account, or again after it was declined', async () => {
  await showActivate(childWith({ status: 3 }));
  expect(buttons()).toBeUndefined();
  const child = childWith({});
  await showActivate(child);
  expect(needActivate(child)).toBe(true);
  tap('暂不激活');
  expect(needActivate(child)).toBe(false);
  expect(platform.calls).toEqual([]);
});
