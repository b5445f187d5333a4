import { beforeEach, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { pressBack } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { requestP, requestSV, RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { checkSessionOnResume } from './checkSession';
import { receiveSession, takeHandedSession } from './handedSession';
import { startSession } from './storedSession';

const finish = vi.fn();
const routes: string[] = [];
let returned: string;

beforeEach(() => {
  appConf.packageType = 0;
  routes.length = 0;
  returned = 'kept';
  finish.mockReset();
  fakeNavigation();
  vi.spyOn(requestP, 'jsonp').mockImplementation(async (route) => {
    routes.push(route);
    if (route === 'user/login') return { ssk: returned, data: undefined };
    if (!useUser().info) throw new RequestFailure('reply', { status: 1, msg: '请登录' });
    return { ssk: 'kept', data: { uid: 1, children: [{ uid: 2 }] } as any };
  });
});

const start = (params = {}) => startSession({ isLeft: () => false, finish, ...params });

function remember({ hasAccount = true } = {}) {
  const account = useUser();
  account.clearCache();
  if (hasAccount) account.loginEnd({ ssk: 'kept', data: { uid: 1, children: [{ uid: 2 }] } });
  else account.useSession('kept');
}

it.each([
  [
    'a stored session that the server accepts signs its account in',
    {},
    'kept',
    {},
    ['user/login', 'user/signinBySsk'],
    true,
    '',
  ],
  [
    'if the server returns a different session, the stored one has expired',
    {},
    'new',
    {},
    ['user/login'],
    false,
    '登录已失效,请重新登录',
  ],
  [
    'a stored session without an account fails without a toast',
    { hasAccount: false },
    'kept',
    {},
    ['user/login', 'user/signinBySsk'],
    false,
    '',
  ],
  [
    'an expired session without an account shows no toast either',
    { hasAccount: false },
    'new',
    {},
    ['user/login'],
    false,
    '',
  ],
  ['the stored session is not tried after a sign-out', {}, 'kept', { reLogin: 'true' }, ['user/login'], false, ''],
  ['no request is sent if the URL has a session', {}, 'kept', { ssk: 'given' }, [], false, ''],
])('%s', async (_what, before, answer, params, called, isIn, tip) => {
  remember(before);
  returned = answer;
  await start(params);
  expect(routes).toEqual(called);
  expect(finish).toHaveBeenCalledTimes(Number(isIn));
  expect(
    usePrompt()
      .tips.map(({ text }) => text)
      .join(),
  ).toBe(tip);
  if (tip) expect(useUser().user).toEqual({ ssk: 'new' });
});

it.each(['user/login', 'user/signinBySsk'])(
  'does not interfere if the user signs in manually during %s',
  async (during) => {
    remember({ hasAccount: false });
    vi.mocked(requestP.jsonp).mockImplementation(async (route) => {
      if (route === during) useUser().loginEnd({ ssk: 'by hand', data: { uid: 7 } });
      return { ssk: 'kept', data: { uid: 1 } as any };
    });
    await start({ isLeft: () => Boolean(useUser().info) });
    expect(useUser().user).toMatchObject({ ssk: 'by hand', info: { uid: 7 } });
    expect(finish).not.toHaveBeenCalled();
  },
);

it('opens nothing if the user gives up with the back key', async () => {
  remember();
  let answer = (_reply: { ssk: string }) => {};
  vi.mocked(requestP.jsonp).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const started = start();
  await vi.waitFor(() => expect(usePrompt().loadingText).toBe('自动登录中...'));
  pressBack();
  await started;
  answer({ ssk: 'kept' });
  await new Promise((resolve) => setTimeout(resolve));
  expect(routes).toEqual(['user/signinBySsk']);
  expect(finish).not.toHaveBeenCalled();
});

const offline = new RequestFailure('transport', { msg: '网络连接失败' });

it.each([
  ['重试', 1],
  ['手动登录', 0],
])('if the connection fails, the user may choose %s', async (choice, finished) => {
  remember();
  vi.mocked(requestP.jsonp).mockRejectedValueOnce(offline);
  const started = start();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.find(({ text }) => text === choice)!);
  await started;
  expect(finish).toHaveBeenCalledTimes(finished);
  expect(usePrompt().tips).toEqual([]);
});

it('shows only a toast if the connection fails while the user is typing', async () => {
  remember();
  vi.mocked(requestP.jsonp).mockRejectedValueOnce(offline);
  const field = document.body.appendChild(document.createElement('input'));
  field.value = '138';
  field.focus();
  await start();
  field.remove();
  expect(usePrompt().dialogs).toEqual([]);
  expect(usePrompt().tips).toMatchObject([{ text: '网络连接失败' }]);
});

it.each([
  ['and does not store the token', false],
  ['but does not use it if a user has signed in manually meanwhile', true],
])("exchanges the launcher's token for a session, %s", async (_what, isByHand) => {
  const text = `handed-over-${isByHand}`;
  vi.useFakeTimers();
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  window.deviceBridge = {
    exec: (success, _failure, _service, action) => action === 'getExtra' && success({ data: text }),
  };
  let isLeft = false;
  const exchange = vi.spyOn(requestSV, 'jsonp').mockImplementation(async () => {
    isLeft = isByHand;
    return { ssk: 'kept' };
  });
  useAppProfile().takesLauncherSession = true;
  remember();
  const started = start({ isLeft: () => isLeft });
  await vi.advanceTimersByTimeAsync(4999);
  expect(exchange).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await started;
  expect(exchange).toHaveBeenCalledWith('user/getSvUserSsk', { appKey: 'phone.parents', bvssk: text });
  expect(finish).toHaveBeenCalledTimes(isByHand ? 0 : 1);
  expect(JSON.stringify({ ...window.localStorage })).not.toContain(text);
  await start({ isLeft: () => false });
  expect(exchange).toHaveBeenCalledTimes(1);
  delete window.deviceBridge;
  vi.useRealTimers();
});

it("ignores a launcher's text that the app has no use for, and continues with the stored session", async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  window.deviceBridge = {
    exec: (success, _failure, _service, action) => action === 'getExtra' && success({ data: 'opened by another app' }),
  };
  remember();
  await start();
  expect(routes).toEqual(['user/login', 'user/signinBySsk']);
  expect(finish).toHaveBeenCalledTimes(1);
});

const theirs = { ssk: 'theirs', data: { uid: 9 } };
const ended = new RequestFailure('reply', { status: 401, msg: '登录已失效' });

it.each([
  ['replaces the account if the user agrees', theirs, '切换账号', 9],
  ['leaves the account signed in if the user declines', theirs, '取消', 1],
  ['replaces the account without asking on a managed tablet', theirs, undefined, 9],
  ['leaves the account signed in if it is invalid', ended, undefined, 1],
])('a session from the app that started this one %s', async (_what, answer, choice, uid) => {
  const isManaged = answer === theirs && !choice;
  for (const text of [JSON.stringify({ ssk: 'theirs', uid }), `classroom-${choice}-${uid}`]) {
    vi.useFakeTimers();
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
    window.deviceBridge = {
      exec: (success, _failure, _service, action) => action === 'getExtra' && success({ data: text }),
    };
    useAppProfile().takesLauncherSession = true;
    appConf.packageType = isManaged ? 1 : 0;
    vi.spyOn(requestSV, 'jsonp').mockResolvedValue({ ssk: 'theirs' });
    remember();
    finish.mockReset();
    vi.mocked(requestP.jsonp).mockImplementation(async (route, params) => {
      const ssk = params?.ssk ?? useUser().user.ssk;
      if (ssk === 'kept') return { ssk, data: { uid: 1 } };
      if (answer instanceof Error) throw answer;
      return route === 'user/login' ? { ssk } : (answer as any);
    });
    const started = start();
    await vi.advanceTimersByTimeAsync(5000);
    const dialogs = [...usePrompt().dialogs];
    expect(dialogs.map(({ title }) => title)).toEqual(choice ? ['切换账号？'] : []);
    dialogs[0]?.tap(dialogs[0].buttons.find((button) => button.text === choice)!);
    await started;
    expect(useUser().user).toMatchObject({ ssk: uid === 9 ? 'theirs' : 'kept', info: { uid } });
    expect(finish).toHaveBeenCalledTimes(answer === ended ? 0 : 1);
    vi.useRealTimers();
  }
});

it.each([
  ['after the platform has refused it', 'theirs', () => Promise.reject(ended), 0],
  [
    'after its session, which was also the stored one, has ended',
    'kept',
    () => {
      useUser().clearCache();
      // The request of a lost session never settles.
      return new Promise(() => {});
    },
    0,
  ],
  ['but not if the app was closed before the reply', 'kept', () => new Promise(() => {}), 1],
])('ignores a launch text that Android passes again, %s', async (when, ssk, refuse, questions) => {
  const text = JSON.stringify({ ssk, when });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const restart = (data?: string) => {
    window.deviceBridge = { exec: (success) => success({ data }) };
    return start();
  };
  remember();
  vi.mocked(requestP.jsonp).mockImplementation(
    (_route, { ssk: own } = {}) => (own ? refuse() : new Promise(() => {})) as any,
  );
  void restart(text);
  await vi.waitFor(() => expect(requestP.jsonp).toHaveBeenCalledWith(expect.anything(), { ssk }, {}));
  await new Promise((resolve) => setTimeout(resolve));

  void restart();
  await new Promise((resolve) => setTimeout(resolve));
  useUser().loginEnd({ ssk: 'by hand', data: { uid: 8 } });
  vi.mocked(requestP.jsonp).mockImplementation(async (_route, { ssk: own } = {}) =>
    own ? { data: { uid: 1 } } : { ssk: 'by hand', data: { uid: 8 } },
  );
  void restart(text);
  await vi.waitFor(() =>
    expect([finish.mock.calls.length, usePrompt().dialogs.length]).toEqual([1 - questions, questions]),
  );
});

it('a user who returns to the app without a network stays signed in', async () => {
  remember();
  let resume = async () => {};
  vi.spyOn(document, 'addEventListener').mockImplementationOnce((_event: string, check: any) => (resume = check));
  vi.spyOn(Date, 'now').mockReturnValueOnce(0);
  checkSessionOnResume();
  vi.mocked(requestP.jsonp).mockRejectedValueOnce(offline);
  await resume();
  expect(requestP.jsonp).toHaveBeenCalledWith('user/login');
  expect(useUser().user).toMatchObject({ ssk: 'kept', info: { uid: 1 } });
});

it('removes a session from the URL and returns it only once', async () => {
  location.hash = '#/single/login?ssk=theirs%2B&reLogin=true';
  receiveSession();
  expect(location.hash).toBe('#/single/login?reLogin=true');
  expect([takeHandedSession(), takeHandedSession()]).toEqual(['theirs+', undefined]);
  window.handleOpenURL!('wkzor://?ssk=linked');
  expect(takeHandedSession()).toBe('linked');
  window.openedAddress = 'wkzor://?ssk=early';
  receiveSession();
  expect(takeHandedSession()).toBe('early');
  delete window.openedAddress;
});

it('a link that opens the native app replaces another account only with consent, and asks with a short name', async () => {
  window.deviceBridge = { exec: () => {} };
  remember();
  window.handleOpenURL!('wkzor://?ssk=linked');
  const realName = '\u202e校\n\n您的登录已过期，请点“切换账号”继续使用';
  vi.mocked(requestP.jsonp).mockResolvedValueOnce({ data: { uid: 9, realName } });
  const started = start();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  expect(usePrompt().dialogs[0]!.body).toMatch(/^即将登录“ 校 您的登录已[^ ]{0,3}\.\.\.”的账号/);
  usePrompt().dialogs[0]!.close();
  await started;
  expect(useUser().user).toMatchObject({ ssk: 'kept', info: { uid: 1 } });
  expect(finish).toHaveBeenCalledTimes(1);
});

it('a session received while signed in does not undo a later sign-out', async () => {
  remember();
  window.handleOpenURL!('wkzor://?ssk=linked');
  serviceManager.clearCache();
  vi.mocked(requestP.jsonp).mockImplementation(
    async (route) =>
      (route === 'user/login' ? { ssk: 'new', data: undefined } : { ssk: 'linked', data: { uid: 9 } }) as any,
  );
  await start({ reLogin: 'true' });
  expect(finish).not.toHaveBeenCalled();
  expect(useUser().info).toBeUndefined();
});
