import { beforeEach, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { placeByProfile } from '../firstProfile/place';
import { inviter } from '../pupilSignIn/invitation';
import { signInOptions } from '../pupilSignIn/options';
import { chosenPassword } from './newAccount';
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
