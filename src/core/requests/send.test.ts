import { beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest';
import { platform } from '../../../tests/platform';
import { appConf, resetAppHost } from '../config/appConf';
import { pressBack, setNavigation, type Navigation } from '../navigation';
import { usePrompt } from '../prompt';
import { markSignedIn, sessions } from '../session/sessions';
import { serviceManager } from '../storage';
import { formBody } from './formBody';
import { createService, requestP, requestSV, RequestFailure } from './index';
import { timeStamp } from './send';
import { TransportError } from './transport';

let attempts: MockInstance<typeof platform.take>;
const go = vi.fn();
const sent = () => new URL(attempts.mock.lastCall![0].url);
const settle = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  Object.assign(sessions, { ssk: 'parent', account: { uid: 1 } });
  attempts = vi.spyOn(platform, 'take').mockResolvedValue({ status: 0, data: 1 });
  go.mockReset();
  setNavigation({ go, state: { name: 'main.home' } } as unknown as Navigation);
});

describe('the session that a request carries', () => {
  it.each([
    ["the account's", () => requestSV.jsonp('a/b'), 'parent'],
    ["the account's, if a POST passes an empty ssk", () => requestP.post('a/b', { ssk: '' }), 'parent'],
    ['the one that the caller passes', () => requestSV.jsonp('a/b', { ssk: 'own' }), 'own'],
    ["the service's", () => createService({ host: 'SV_HOST', session: () => 'child' }).post('a/b'), 'child'],
  ])('%s', async (_name, call, ssk) => {
    await call();
    expect(sent().searchParams.get('ssk')).toBe(ssk);
    // An empty session in a POST body would take the place of the real one.
    expect(attempts.mock.lastCall![0].body ?? '').not.toMatch(/\bssk=(&|$)/);
  });

  it("is never sent to a host that isn't configured", async () => {
    const elsewhere = createService<'SV_HOST'>({
      host: 'SV_HOST',
      prefixes: { SV_HOST: 'https://elsewhere.test/index.php?r=x/' },
    });
    await expect(elsewhere.jsonp('a/b')).rejects.toBeInstanceOf(RequestFailure);
    expect(attempts).not.toHaveBeenCalled();
  });
});

describe('the request format', () => {
  it("carries the common fields and leaves the caller's parameters alone", async () => {
    const params = { _host: 'T_HOST' as const, b: [1, 2], a: { c: 1 }, none: undefined };
    const before = structuredClone(params);
    await requestSV.jsonp('user/x', params);
    const { origin, searchParams: query } = sent();
    expect(origin).toBe('https://academy.test');
    expect(Object.fromEntries(query)).toMatchObject({ r: 'tsapi/user/x', app: 'phone.parents', a: '{"c":1}' });
    expect(query.getAll('b')).toEqual(['1', '2']);
    expect(query.get('mac')).toMatch(/^[0-9a-f]{16}$/);
    expect(query.has('none')).toBe(false);
    expect(params).toEqual(before);
  });

  it('writes nested form fields as the platforms read them', () => {
    expect(decodeURIComponent(formBody({ a: { b: 1 }, c: [1, 2], d: [{ e: 'x y' }], f: undefined }))).toBe(
      'a[b]=1&c[]=1&c[]=2&d[0][e]=x+y&f=',
    );
  });

  it.each([
    [new Date(2026, 11, 19, 15, 40), '121903'],
    [new Date(2026, 0, 5, 0, 30), '010512'],
    [new Date(2026, 0, 5, 12, 30), '010512'],
  ])('formats the time stamp for %s', (time, stamp) => expect(timeStamp(time)).toBe(stamp));

  it('follows a change of host', async () => {
    const { domain, domain_sv: academyDomain } = appConf;
    resetAppHost('https://other.test', academyDomain);
    await createService({ host: 'BV_HOST' }).jsonp('a/b');
    expect(sent().origin).toBe('https://other.test');
    resetAppHost(domain, academyDomain);
  });
});

describe('failures', () => {
  it('reports an ordinary status with its reply', async () => {
    attempts.mockResolvedValue({ status: 66, msg: '未购买', data: { id: 1 } });
    await expect(requestP.post('a/b')).rejects.toMatchObject({
      kind: 'reply',
      status: 66,
      msg: '未购买',
      data: { id: 1 },
    });
  });

  it('retries as often as retryCount says', async () => {
    attempts.mockRejectedValue(new TransportError(500, { extra: 1 }));
    await expect(requestSV.post('a/b', {}, { retryCount: 2 })).rejects.toMatchObject({
      kind: 'transport',
      msg: '网络连接失败',
      reply: { extra: 1 },
    });
    expect(attempts).toHaveBeenCalledTimes(3);
  });

  it.each([
    ['as rejected', 0, 'reply'],
    ['as lost if it timed out', -1, 'transport'],
  ])('reports a very long URL without a reply %s', async (_name, httpStatus, kind) => {
    attempts.mockRejectedValue(new TransportError(httpStatus));
    await expect(requestSV.jsonp('a/b', { text: '长'.repeat(900) })).rejects.toMatchObject({ kind });
  });
});

describe('a request whose user signs out before the reply comes', () => {
  it.each([
    ['never settles if it succeeds', {}, { status: 0 }, false],
    ['never settles if it is rejected', {}, { status: 3 }, false],
    ['never settles if it is refused for its old session', {}, { status: 401 }, false],
    ['never settles if it fails', {}, new TransportError(0), false],
    ['resolves if the device records what has arrived', { recordsArrival: true }, { status: 0 }, true],
    ['never settles if there is nothing to record', { recordsArrival: true }, { status: 3 }, false],
  ])('%s', async (_case, options, answer, isSettled) => {
    const settled = vi.fn();
    attempts.mockImplementationOnce(async () => {
      Object.assign(sessions, { signIn: undefined, ssk: 'the next user' });
      markSignedIn();
      if (answer instanceof Error) throw answer;
      return answer;
    });
    markSignedIn();
    requestSV.post('a/b', {}, options).then(settled, settled);
    await settle();
    expect(attempts).toHaveBeenCalledTimes(1);
    expect(go).not.toHaveBeenCalled();
    expect(settled.mock.calls).toEqual(isSettled ? [[answer]] : []);
  });
});

describe('a lost session', () => {
  it('clears the caches and opens the sign-in; requests sent earlier stay pending, later ones fail normally', async () => {
    const clearCache = vi.fn();
    serviceManager.addService({ clearCache });
    const answered = vi.fn();
    markSignedIn();
    let failEarlier = (_error: Error) => {};
    attempts.mockReturnValueOnce(new Promise((_resolve, reject) => (failEarlier = reject)));
    requestSV.jsonp('sent/before').then(answered, answered);
    let answerEarlier = (_reply: Record<string, unknown>) => {};
    attempts.mockReturnValueOnce(new Promise((resolve) => (answerEarlier = resolve)));
    requestSV.jsonp('sent/before').then(answered, answered);
    attempts.mockResolvedValueOnce({ status: 401 });
    requestSV.jsonp('a/b').then(answered, answered);
    await settle();
    failEarlier(new TransportError(0));
    answerEarlier({ status: 401 });
    await settle();

    expect(clearCache).toHaveBeenCalledOnce();
    expect(usePrompt().tips.map(({ text }) => text)).toEqual(['登录失效，请重新登录']);
    expect(go).toHaveBeenCalledWith('single.login', { reLogin: true }, { replace: true });
    expect(answered).not.toHaveBeenCalled();

    attempts.mockRejectedValueOnce(new TransportError(0));
    await expect(requestSV.jsonp('sent/after')).rejects.toMatchObject({ kind: 'transport' });
  });

  it("is ignored if the session was renewed meanwhile: the request is sent again, but not with another user's session", async () => {
    const clearCache = vi.fn();
    serviceManager.addService({ clearCache });
    attempts.mockResolvedValueOnce({ status: 401 });
    const call = requestSV.post('user/signin');
    sessions.ssk = 'renewed';
    expect(await call).toMatchObject({ status: 0 });
    expect(attempts.mock.calls.map(([{ url }]) => new URL(url).searchParams.get('ssk'))).toEqual(['parent', 'renewed']);
    expect(clearCache).not.toHaveBeenCalled();

    attempts.mockResolvedValueOnce({ status: 401 });
    const own = requestSV.post('interflow/send');
    Object.assign(sessions, { ssk: 'the next user', account: { uid: 2 } });
    await expect(own).rejects.toMatchObject({ kind: 'silent' });

    // The next user signs in while the request is being resent with an anonymous session.
    Object.assign(sessions, { ssk: 'parent', account: { uid: 1 } });
    for (const next of [
      { ssk: 'anonymous', account: undefined },
      { ssk: 'the next user', account: { uid: 2 } },
    ])
      attempts.mockImplementationOnce(async () => {
        Object.assign(sessions, next);
        return { status: 401 };
      });
    await expect(requestSV.post('interflow/send')).rejects.toMatchObject({ kind: 'silent' });

    // Nobody was signed in when the request was first sent.
    Object.assign(sessions, { ssk: 'anonymous', account: undefined });
    attempts.mockResolvedValueOnce({ status: 401 });
    const anonymous = requestSV.post('interflow/send');
    Object.assign(sessions, { ssk: 'the next user', account: { uid: 2 } });
    await expect(anonymous).rejects.toMatchObject({ kind: 'silent' });
  });

  it.each([
    ['it was an anonymous device session', 'of yesterday', 'single.reg', undefined],
    ['the device never had one', '', 'single.reg', undefined],
    ['an account is still stored but the user is signing in', 'of yesterday', 'single.login', { uid: 1 }],
  ])('is renewed once and the request is resent, if %s', async (_case, ssk, name, account) => {
    const { useUser } = await import('../session');
    useUser().useSession(ssk);
    sessions.account = account as typeof sessions.account;
    setNavigation({ go, state: { name } } as unknown as Navigation);
    attempts.mockResolvedValueOnce({ status: 401 }).mockResolvedValueOnce({ ssk: 'of today' });
    expect(await requestSV.post('user/signin')).toMatchObject({ status: 0 });
    expect(attempts.mock.calls.map(([{ url }]) => new URL(url).searchParams.get('ssk'))).toEqual([
      ssk,
      null,
      'of today',
    ]);
    attempts.mockImplementation(async ({ url }) => (url.includes('user/login') ? { ssk: 'refused' } : { status: 401 }));
    await expect(requestSV.post('user/signin')).rejects.toBeInstanceOf(RequestFailure);
  });

  it('on the sign-in screen lets a sign-in that was sent earlier fail normally, so that its form can be submitted again', async () => {
    setNavigation({ go, state: { name: 'single.login' } } as unknown as Navigation);
    let fail = (_error: Error) => {};
    attempts.mockReturnValueOnce(new Promise((_resolve, reject) => (fail = reject)));
    const signIn = requestP.post('user/signin');
    attempts.mockResolvedValueOnce({ status: 401 });
    await expect(requestP.jsonp('user/signinBySsk', {}, { resumes: true })).rejects.toMatchObject({ kind: 'silent' });
    fail(new TransportError(0));
    await expect(signIn).rejects.toMatchObject({ kind: 'transport' });
  });

  it('only rejects the request, without signing out, if the caller passed the session', async () => {
    attempts.mockResolvedValue({ status: 401 });
    await expect(requestSV.jsonp('a/b', { ssk: 'another child' })).rejects.toMatchObject({
      kind: 'reply',
      status: 401,
      msg: '登录已失效，请重新登录后再试',
    });
    expect(go).not.toHaveBeenCalled();
  });

  it.each([
    [{ status: 408 }, '账号在其他地点登录，您被强制下线;如非本人操作，请注意账号安全。'],
    [{ status: 409 }, '您的密码已被修改,请重新登录!'],
    [{ status: 409, msg: '密码已在学校修改' }, '密码已在学校修改'],
  ])('shows one dialog when the account was signed out remotely: %o', async (reply, text) => {
    attempts.mockResolvedValue(reply);
    for (const route of ['a', 'b', 'c']) void requestSV.jsonp(route);
    await settle();
    const { dialogs } = usePrompt();
    expect(dialogs.map(({ body }) => body)).toEqual([text]);
    expect(sessions.ssk).toBe('');
    pressBack();
    expect(go).toHaveBeenCalledWith('single.login', { reLogin: true }, { replace: true });
    sessions.ssk = 'signed in again';
    void requestSV.jsonp('d');
    await settle();
    dialogs[0]!.tap(dialogs[0]!.buttons.at(-1)!);
    expect(go).toHaveBeenCalledTimes(2);
  });
});
