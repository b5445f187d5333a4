import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, expect, it, vi } from 'vitest';
import { platform } from '../../../tests/platform';
import { setAppProfile, useAppProfile } from '../profile';
import type { ReplyEnvelope } from '../requests';
import { lokiService } from '../storage';
import { sessions } from './sessions';
import { useUser } from './user';

const reply: ReplyEnvelope = { ssk: 'parent', data: { uid: 9, bvssk: 'bv', children: [{ uid: 1 }] } };

let account: ReturnType<typeof useUser>;

beforeEach(() => {
  account = useUser();
  account.clearCache();
  account.loginEnd(reply);
});

it.each([[undefined], [[]], [{}]])('rejects a sign-in reply with the account %j and keeps the current one', (data) => {
  expect(() => account.loginEnd({ msg: '操作成功', data })).toThrow('登录失败，请重试');
  expect(account.info?.uid).toBe(9);
});

it.each([
  ['hashes the password', 6, 'e10adc3949ba59abbe56e057f20f883e'],
  ['sends the password as typed', 1, '123456'],
])('%s when signing in to partner system %i', async (_how, outsideHost, pwd) => {
  platform.answer('parents/user/signin', reply);
  await account.login({ username: 'linxiaomei', pwd: '123456', outsideHost });
  expect(platform.calls[0]!.params).toMatchObject({ name: 'linxiaomei', pwd, outsideHost: String(outsideHost) });
});

const signIn = () => account.login({ username: 'first', pwd: '123456' });
const register = () => account.register({ username: 'new', password: '123456', utype: 1, atype: 1 });

it.each([
  ['a sign-in', signIn, 'parents/user/signin'],
  ["a registration's device sign-in", register, 'selvo/user/login'],
  ['a registration', register, 'selvo/user/register'],
])('ignores the late reply to %s once another sign-in has begun, even if that fails', async (_what, begin, route) => {
  for (const late of [
    { ssk: 'late', data: { uid: 1 } },
    { status: 1, msg: '账号已停用' },
  ]) {
    let answer = (_reply: ReplyEnvelope) => {};
    platform.calls = [];
    platform.answer('selvo/user/login', { ssk: 'device' });
    platform.answer(route, () => new Promise((resolve) => (answer = resolve)));
    const first = begin();
    await vi.waitFor(() => expect(platform.routes()).toContain(route));
    platform.answer('parents/user/signin', { status: 1, msg: '账号或密码错误' });
    await expect(signIn()).rejects.toThrow('账号或密码错误');
    const before = { ...account.user };
    answer(late);
    await expect(first).rejects.toMatchObject({ kind: 'silent' });
    expect(account.user).toEqual(before);
  }
});

function admitOnlyPupils() {
  setAppProfile({ ...useAppProfile(), admits: [1] });
  setActivePinia(createPinia());
  return useUser();
}

it('rejects an account with the wrong role and stores nothing of it', () => {
  const pupils = admitOnlyPupils();
  expect(() => pupils.loginEnd({ ssk: 'parent', data: { uid: 3, utype: 3 } })).toThrow('身份不符，登录无效');
  expect([pupils.user, sessions.ssk]).toEqual([{}, '']);
});

it('assumes the only admitted role if the reply names none', () => {
  const pupils = admitOnlyPupils();
  pupils.loginEnd({ ssk: 'pupil', data: { uid: 3 } });
  expect(pupils.info?.utype).toBe(1);
  expect(() => pupils.loginEnd({ data: { uid: 4, utype: 3 } })).toThrow('身份不符，登录无效');
});

it.each([[[]], [{}], [{ school: 'no uid' }], [undefined]])('treats the classroom account %j as missing', (bvinfo) => {
  account.loginEnd({ data: { uid: 9, children: [{ uid: 1, bvinfo }] } });
  expect(account.info?.children[0]).not.toHaveProperty('bvinfo');
});

it('normalises the field names of the different platforms', () => {
  account.loginEnd({ data: { id: 12, portraits: 'face', grade: '高二', children: [{ id: 1, portraits: 'child' }] } });
  expect(account.info).toMatchObject({
    uid: 12,
    portrait: 'face',
    gradeName: '高二',
    children: [{ uid: 1, portrait: 'child' }],
  });
  lokiService.setUserKey('textbook', 'mine');
  expect(lokiService.getUserKey('textbook')).toBe('mine');
});

it('keeps fields missing from a reply about the same account, except sessions and the membership', () => {
  const school = { uid: 10, ssk: 'classroom', host: 'https://east.test', activeStatus: 1 };
  account.loginEnd({
    data: {
      id: 9,
      bvssk: 'bv',
      phone: '1',
      serviceStatus365: { status: 2 },
      parents: [{ id: 5 }],
      children: [
        { uid: 1, ssk: 'child', isBuyCourse: 1, bvinfo: school },
        { uid: 2, bvinfo: school },
      ],
    },
  });
  account.loginEnd({
    data: { id: '9', phone: '2', children: [{ id: 1, portraits: 'new', bvinfo: { uid: 10 } }, { uid: 2 }] },
  });
  expect(account.info).toMatchObject({
    phone: '2',
    bvssk: undefined,
    serviceStatus365: undefined,
    parents: [{ uid: 5 }],
  });
  const [child, moved] = account.info!.children;
  expect(child).toMatchObject({
    portrait: 'new',
    isBuyCourse: 1,
    ssk: undefined,
    bvinfo: { activeStatus: 1, host: 'https://east.test', ssk: undefined },
  });
  expect(moved).not.toHaveProperty('bvinfo');

  account.loginEnd({ data: { uid: 8, children: [{ uid: 1 }] } });
  expect([account.info!.parents, account.info!.children[0]!.isBuyCourse]).toEqual([[], undefined]);
});

it("takes the session from inside the reply's account data", () => {
  account.loginEnd({ data: { uid: 9, ssk: 'inner' } });
  expect(sessions.ssk).toBe('inner');
});

it('is signed in again after a restart', () => {
  setActivePinia(createPinia());
  expect(useUser().info).toMatchObject({ uid: 9, utype: 3, children: [{ uid: 1 }] });
  expect(sessions).toMatchObject({ ssk: 'parent', bvssk: 'bv', account: { uid: 9 } });
});

it('sends starttype only on the first start and after an upgrade', async () => {
  platform.answer('parents/user/login', { ssk: 'device' });
  lokiService.setKey('lastDeviceLogin', 0);
  for (const last of [undefined, undefined, 1]) {
    if (last) lokiService.setKey('lastDeviceLogin', last);
    await account.deviceLogin();
  }
  expect(platform.calls.map(({ params }) => params.starttype)).toEqual(['1', undefined, '2']);
  expect(sessions.ssk).toBe('device');
});

it("opens each account's own store and closes it at sign-out", () => {
  lokiService.setUserKey('textbook', 'mine');
  account.clearCache();
  expect(lokiService.getUserKey('textbook')).toBeUndefined();
  expect(sessions).toMatchObject({ ssk: '', bvssk: '', account: undefined });
  account.loginEnd({ ...reply, data: { uid: 10 } });
  expect(lokiService.getUserKey('textbook')).toBeUndefined();
  account.loginEnd(reply);
  expect(lokiService.getUserKey('textbook')).toBe('mine');
});
