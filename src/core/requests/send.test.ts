import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf, resetAppHost } from '../config/appConf';
import { pressBack, setNavigation, type Navigation } from '../navigation';
import { usePrompt } from '../prompt';
import { sessions } from '../session/sessions';
import { serviceManager } from '../storage';
import { formBody } from './formBody';
import { $request, request, requestP, requestPV, requestPVP, requestSV, RequestFailure } from './index';
import { timeStamp } from './send';
import { attempt, TransportError } from './transport';

vi.mock('./transport', async (original) => ({ ...(await original<object>()), attempt: vi.fn() }));

const attempts = vi.mocked(attempt);
const go = vi.fn();
const child = { uid: 2, ssk: 'child', bvinfo: { uid: 3, ssk: 'classroom' } };
const sent = () => new URL(attempts.mock.lastCall![0].url);
const settle = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  Object.assign(sessions, { ssk: 'parent', child });
  attempts.mockReset().mockResolvedValue({ status: 0, data: 1 });
  go.mockReset();
  setNavigation({ go, state: { name: 'main.home' } } as unknown as Navigation);
});

describe('whose session a call carries', () => {
  const noAccount = { ...child, bvinfo: undefined };
  it.each([
    ['request', () => request.jsonp('a/b'), child, 'classroom'],
    ['request, child without an account', () => request.jsonp('a/b'), noAccount, 'parent'],
    ['request, caller\'s own', () => request.jsonp('a/b', { ssk: 'own' }), child, 'own'],
    ['$request on an academy host', () => $request.jsonp('a/b', { _host: appConf.SV_HOST }), child, 'classroom'],
    ['requestSV', () => requestSV.post('a/b'), child, 'parent'],
    ['requestPV', () => requestPV.jsonp('a/b'), child, 'child'],
    ['requestPV without a child', () => requestPV.jsonp('a/b'), undefined, 'parent'],
    ['requestPVP', () => requestPVP.post('a/b'), child, 'parent'],
  ])('%s', async (_name, call, selected, ssk) => {
    sessions.child = selected;
    await call();
    expect(sent().searchParams.get('ssk')).toBe(ssk);
    // An empty session in a POST body would take the place of the real one.
    expect(attempts.mock.lastCall![0].body ?? '').not.toMatch(/\bssk=(&|$)/);
  });

  it('sends nothing for a child without a classroom account, and says so without a tip', async () => {
    sessions.child = noAccount;
    await expect($request.jsonp('a/b')).rejects.toMatchObject({ kind: 'silent' });
    expect(attempts).not.toHaveBeenCalled();
  });

  it('never goes to a host that nobody configured', async () => {
    await expect(request.jsonp('a/b', { _host: 'https://elsewhere.test/index.php?r=x/' })).rejects.toBeInstanceOf(RequestFailure);
    expect(attempts).not.toHaveBeenCalled();
  });
});

describe('the wire', () => {
  it('carries the common fields and leaves the caller\'s parameters alone', async () => {
    const params = { _host: appConf.T_HOST, b: [1, 2], a: { c: 1 }, none: undefined };
    const before = structuredClone(params);
    await request.jsonp('user/x', params);
    const { origin, searchParams: query } = sent();
    expect(origin).toBe('https://academy.test');
    expect(Object.fromEntries(query)).toMatchObject({ r: 'tsapi/user/x', app: 'phone.parents', a: '{"c":1}' });
    expect(query.getAll('b')).toEqual(['1', '2']);
    expect(query.get('mac')).toMatch(/^[0-9a-f]{16}$/);
    expect(query.has('none')).toBe(false);
    expect(params).toEqual(before);
  });

  it('writes nested form fields as the platforms read them', () => {
    expect(decodeURIComponent(formBody({ a: { b: 1 }, c: [1, 2], d: [{ e: 'x y' }], f: undefined })))
      .toBe('a[b]=1&c[]=1&c[]=2&d[0][e]=x+y&f=');
  });

  it.each([
    [new Date(2026, 11, 19, 15, 40), '121903'],
    [new Date(2026, 0, 5, 0, 30), '010512'],
    [new Date(2026, 0, 5, 12, 30), '010512'],
  ])('stamps %s', (time, stamp) => expect(timeStamp(time)).toBe(stamp));

  it('follows a change of host', async () => {
    resetAppHost('https://other.test/', undefined);
    await request.jsonp('a/b');
    expect(sent().origin).toBe('https://other.test');
    expect(appConf.UPLOAD_HOST).toBe('https://other.test/index.php?r=file/upload');
    resetAppHost('https://classroom.test');
  });
});

describe('failures', () => {
  it('reports an ordinary status with its reply', async () => {
    attempts.mockResolvedValue({ status: 66, msg: '未购买', data: { id: 1 } });
    await expect(requestP.post('a/b')).rejects.toMatchObject({ kind: 'reply', status: 66, msg: '未购买', data: { id: 1 } });
  });

  it('tries again as often as it is told', async () => {
    attempts.mockRejectedValue(new TransportError(500, { extra: 1 }));
    await expect(requestPVP.post('a/b', {}, { retryCount: 2 })).rejects
      .toMatchObject({ kind: 'transport', msg: '网络连接失败', reply: { extra: 1 } });
    expect(attempts).toHaveBeenCalledTimes(3);
  });
});

describe('a lost session', () => {
  it('clears the caches and leads to the sign-in; only earlier calls fall silent', async () => {
    const clearCache = vi.fn();
    serviceManager.addService({ clearCache });
    const answered = vi.fn();
    let failEarlier = (_error: Error) => {};
    attempts.mockReturnValueOnce(new Promise((_resolve, reject) => (failEarlier = reject)));
    request.jsonp('sent/before').then(answered, answered);
    let answerEarlier = (_reply: object) => {};
    attempts.mockReturnValueOnce(new Promise((resolve) => (answerEarlier = resolve)));
    request.jsonp('sent/before').then(answered, answered);
    attempts.mockResolvedValueOnce({ status: 401 });
    request.jsonp('a/b').then(answered, answered);
    await settle();
    failEarlier(new TransportError(0));
    answerEarlier({ status: 401 });
    await settle();

    expect(clearCache).toHaveBeenCalledOnce();
    expect(usePrompt().tips.map(({ text }) => text)).toEqual(['登录失效，请重新登录']);
    expect(go).toHaveBeenCalledWith('single.login', { reLogin: true }, { replace: true });
    expect(answered).not.toHaveBeenCalled();

    attempts.mockRejectedValueOnce(new TransportError(0));
    await expect(request.jsonp('sent/after')).rejects.toMatchObject({ kind: 'transport' });
  });

  it('is none when a late answer tells of an earlier session', async () => {
    const clearCache = vi.fn();
    serviceManager.addService({ clearCache });
    attempts.mockResolvedValue({ status: 401 });
    void request.jsonp('sent/before');
    sessions.ssk = 'signed in again';
    await settle();
    expect(clearCache).not.toHaveBeenCalled();
  });

  it.each([
    [{ status: 408 }, '账号在其他地点登录，您被强制下线;如非本人操作，请注意账号安全。'],
    [{ status: 409 }, '您的密码已被修改,请重新登录!'],
    [{ status: 409, msg: '密码已在学校修改' }, '密码已在学校修改'],
  ])('asks once when the account was taken over: %o', async (reply, text) => {
    attempts.mockResolvedValue(reply);
    for (const route of ['a', 'b', 'c']) void request.jsonp(route);
    await settle();
    const { dialogs } = usePrompt();
    expect(dialogs.map(({ body }) => body)).toEqual([text]);
    expect(sessions.ssk).toBe('');
    pressBack();
    expect(go).toHaveBeenCalledWith('single.login', { reLogin: true }, { replace: true });
    sessions.ssk = 'signed in again';
    void request.jsonp('d');
    await settle();
    dialogs[0]!.tap(dialogs[0]!.buttons.at(-1)!);
    expect(go).toHaveBeenCalledTimes(2);
  });
});
