import { beforeEach, expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { takeAddressSession } from './addressSession';
import { usePartnerSignIn } from './partnerSignIn';

let go: ReturnType<typeof fakeNavigation>;
const enter = () => effectScope().run(() => usePartnerSignIn(() => link('main.home')))!;

beforeEach(() => {
  go = fakeNavigation();
  useUser().clearCache();
  platform.answer('parents/user/login', ({ params }) => ({
    ssk: params.ssk === 'old' ? 'new' : (params.ssk ?? 'new'),
  }));
  platform.answer('parents/user/signinBySsk', ({ params }) => ({ ssk: params.ssk, data: { uid: 1 } }));
});

it.each([
  ['#/wxLogin?ssk=a%2Bb&redirect=x', 'a+b', '#/wxLogin?redirect=x'],
  ['#/jvtLogin?cuid=5&ssk=a&type=1', 'a', '#/jvtLogin?cuid=5&type=1'],
  ['#/wxLogin?ssk=%E0%A4%A', '%E0%A4%A', '#/wxLogin'],
  ['#/main/home?ssk=a', '', '#/main/home?ssk=a'],
])('%s hands over the session "%s" only once', (hash, session, left) => {
  history.replaceState(null, '', hash);
  expect([takeAddressSession(), takeAddressSession(), location.hash]).toEqual([session, '', left]);
});

it.each([
  ['a valid stored session opens home', 'kept', 'main.home'],
  ['without a session, the sign-in screen opens', '', 'single.login'],
])('%s', async (_what, ssk, state) => {
  useUser().useSession(ssk);
  enter();
  await vi.waitFor(() => expect(go.mock.calls[0]?.[0]).toBe(state));
});

it('an expired session shows an error, and the retry opens the sign-in', async () => {
  useUser().useSession('old');
  const page = enter();
  await vi.waitFor(() => expect(page.failure).toBe('登录已失效,请重新登录'));
  expect(go).not.toHaveBeenCalled();
  await page.reload();
  expect(go.mock.calls[0]?.[0]).toBe('single.login');
});

const arriveWith = (ssk: string) => {
  history.replaceState(null, '', `#/wxLogin?ssk=${ssk}`);
  return enter();
};

it('a session that cannot be checked leaves the current account signed in', async () => {
  useUser().loginEnd({ ssk: 'mine', data: { uid: 2 } });
  platform.answer('parents/user/signinBySsk', { status: 500, msg: '维护中' });
  const page = arriveWith('hers');
  await vi.waitFor(() => expect(page.failure).toBe('维护中'));
  expect([useUser().user.ssk, useUser().info?.uid]).toEqual(['mine', 2]);
});

it('after a link with an expired session, the retry continues as the current account', async () => {
  useUser().loginEnd({ ssk: 'mine', data: { uid: 2 } });
  platform.answer('parents/user/signinBySsk', ({ params }) =>
    params.ssk === 'ended' ? { status: 401 } : { data: { uid: 2 } },
  );
  const page = arriveWith('ended');
  await vi.waitFor(() => expect(page.failure).toBe('登录已失效，请重新登录后再试'));
  await page.reload();
  expect(go.mock.calls[0]?.[0]).toBe('main.home');
});

it('a link neither asks nor signs in if the user presses back during the check', async () => {
  useUser().loginEnd({ ssk: 'mine', data: { uid: 2 } });
  history.replaceState(null, '', '#/wxLogin?ssk=hers');
  const scope = effectScope();
  scope.run(() => usePartnerSignIn(() => link('main.home')));
  scope.stop();
  await new Promise((resolve) => setTimeout(resolve));
  expect([usePrompt().dialogs, go.mock.calls, useUser().user.ssk]).toEqual([[], [], 'mine']);
});

it.each([
  ['another account if the user confirms', 2, 1, 'hers'],
  ['another account only with consent: declining keeps the current one', 2, 0, 'mine'],
  ['the same account without asking', 1, undefined, 'hers'],
])('a link signs in to %s, also in the native app', async (_what, uid, button, ssk) => {
  window.deviceBridge = { exec: () => {} };
  useUser().loginEnd({ ssk: 'mine', data: { uid } });
  arriveWith('hers');
  if (button !== undefined) {
    await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons[button]!);
  }
  await vi.waitFor(() => expect(go.mock.calls[0]?.[0]).toBe('main.home'));
  expect(useUser().user.ssk).toBe(ssk);
});
