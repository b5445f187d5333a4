import { beforeEach, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { Role, useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { placeByProfile } from '../firstProfile/place';
import { inviter } from '../pupilSignIn/invitation';
import { signInOptions } from '../pupilSignIn/options';
import { chosenPassword, createAccount } from './newAccount';
import { registrationOptions } from './options';
import ProveAccountScreen from './ProveAccountScreen.vue';

beforeEach(() => {
  registrationOptions.choose({ invitedTitle: '' });
  signInOptions.choose({ place: placeByProfile });
});

const typeCode = async () => {
  const { root } = openScreen(ProveAccountScreen, { type: '1', account: '13912345678', utype: '1' });
  const field = root.querySelector<HTMLInputElement>('input')!;
  for (const digits of ['2', '24', '246', '2468']) {
    field.value = digits;
    field.dispatchEvent(new Event('input'));
    await nextTick();
  }
};

it('returns to the first step without registering if the password is lost', async () => {
  const go = fakeNavigation();
  await typeCode();
  expect(go).toHaveBeenCalledWith('single.reg', {}, { replace: true });
  expect(platform.calls).toEqual([]);
});

it.each([
  ['answered', false, ['user/login', 'user/register']],
  ['lost', true, ['user/login', 'user/register', 'user/signin']],
])('registers with the inviter and opens the profile form if the request is %s', async (_how, isLost, routes) => {
  const go = fakeNavigation();
  chosenPassword.value = 'abc123';
  inviter.value = { id: 5, name: '', portraits: '' };
  const account = { ssk: 'new', data: { id: 7, utype: 1 } };
  platform.answer('selvo/user/login', { ssk: 'device' });
  platform.answer('parents/user/signin', account);
  if (!isLost) platform.answer('selvo/user/register', account);
  await typeCode();
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('single.setInfo', {}, { replace: true }));
  expect(platform.calls.map(({ route }) => route.replace(/^\w+\//, ''))).toEqual(routes);
  expect(platform.calls[1]!.params.shareUserID).toBe('5');
  expect(useUser().info?.uid).toBe(7);
});

it('signs in to the account that an earlier attempt has created, whose late reply is then ignored', async () => {
  useUser().clearCache();
  const form = { username: '13987654321', password: 'abc123', utype: Role.pupil, atype: 1 };
  const account = { ssk: 'new', data: { id: 7, utype: 1 } };
  let reply = (_account: typeof account) => {};
  platform.answer('selvo/user/login', { ssk: 'device' });
  platform.answer('selvo/user/register', () => new Promise((resolve) => (reply = resolve)));
  platform.answer('parents/user/signin', account);
  const first = createAccount(form);
  await vi.waitFor(() => expect(platform.routes()).toContain('selvo/user/register'));
  platform.answer('selvo/user/register', { status: 4, msg: '该账号已经注册' });
  expect(await createAccount(form)).toMatchObject(account);
  reply(account);
  await expect(first).rejects.toMatchObject({ kind: 'silent' });
  expect(platform.routes().filter((route) => route === 'parents/user/signin')).toHaveLength(1);
});
