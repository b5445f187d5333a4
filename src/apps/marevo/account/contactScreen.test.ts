import { beforeEach, expect, it, vi } from 'vitest';
import { nextTick, type Component } from 'vue';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ContactScreen from './ContactScreen.vue';

const back = vi.fn();

beforeEach(() => {
  back.mockReset();
  fakeNavigation({ back });
  platform.answer('parents/user/bindAccount');
  platform.answer('parents/user/removePhoneEmail');
  useUser().loginEnd({
    ssk: 'parent',
    data: {
      uid: 1,
      children: [
        { uid: 2, ssk: 'first' },
        { uid: 3, ssk: 'second' },
      ],
    },
  });
});

it.each([
  ['1', '13900139000', 'parent', { phone: '13900139000' }, {}],
  ['2', 'abc@example.com', 'parent', { email: 'abc@example.com' }, {}],
  ['3', '13900139000', 'second', {}, { phone: '13900139000' }],
  ['4', 'abc@example.com', 'second', {}, { email: 'abc@example.com' }],
])('type %s binds and unbinds %s for the session "%s"', async (type, account, ssk, parent, child) => {
  const screen = openScreen(ContactScreen, { type, uid: '3' });
  screen.type('account', 'nonsense');
  screen.type('code', '246810');
  await nextTick();
  screen.submit();
  await nextTick();
  expect(platform.calls).toEqual([]);

  screen.type('account', account);
  await nextTick();
  screen.submit();
  await vi.waitFor(() => expect(back).toHaveBeenCalled());
  expect(platform.calls).toMatchObject([
    { params: { ssk, account, code: '246810', type: Number(type) % 2 ? '1' : '2' } },
  ]);
  const { info } = useUser();
  expect(info).toMatchObject(parent);
  expect(info!.children.map(({ phone, email }) => ({ phone, email }))).toEqual([
    { phone: undefined, email: undefined },
    { phone: undefined, email: undefined, ...child },
  ]);

  const again = openScreen(ContactScreen, { type, uid: '3' });
  [...again.root.querySelectorAll('button')].find(({ textContent }) => textContent === '解除绑定')!.click();
  await nextTick();
  again.type('code', '135790');
  await nextTick();
  again.submit();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  expect(platform.calls[1]).toMatchObject({ params: { ssk, account, code: '135790' } });
});

it('a late reply updates the account but does not navigate if the user has left the screen', async () => {
  let answer = () => {};
  platform.answer(
    'parents/user/bindAccount',
    () =>
      new Promise((resolve) => {
        answer = () => resolve({});
      }),
  );
  const screen = openScreen(ContactScreen, { type: '1' });
  screen.type('account', '13900139000');
  screen.type('code', '246810');
  await nextTick();
  screen.submit();
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  screen.show(false);
  answer();
  await vi.waitFor(() => expect(useUser().info?.phone).toBe('13900139000'));
  await nextTick();
  expect(back).not.toHaveBeenCalled();
});

it('if the reply to an unbinding was lost, reloads the account, and names what to sign in with if the number is gone', async () => {
  const reload = (phone: string) =>
    platform.answer('parents/user/signinBySsk', { data: { uid: 1, phone, email: 'abc@example.com' } });
  platform.answer('parents/user/removePhoneEmail', () => Promise.reject(new Error()));
  useUser().info!.phone = '13900139000';
  const screen = openScreen(ContactScreen, { type: '1' });
  [...screen.root.querySelectorAll('button')].find(({ textContent }) => textContent === '解除绑定')!.click();
  await nextTick();
  screen.type('code', '135790');
  await nextTick();
  reload('13900139000');
  screen.submit();
  await vi.waitFor(() => expect(usePrompt().tips).toHaveLength(1));
  expect(usePrompt().dialogs).toEqual([]);

  reload('');
  screen.submit();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  expect(openScreen(usePrompt().dialogs[0]!.body as Component).root.textContent).toContain('账号：abc@example.com');
});
