import { expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { appConf } from '@/core/config/appConf';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { placeByProfile } from '../firstProfile/place';
import { signInOptions } from '../pupilSignIn/options';
import { firstState } from './firstState';
import { useLauncherSignIn } from './useLauncherSignIn';

const open = () => effectScope().run(() => useLauncherSignIn(true))!;

it('signs in the user of the device manager, and reports a failure if there is none', async () => {
  signInOptions.choose({ place: placeByProfile });
  const go = fakeNavigation();
  platform.answer('parents/user/login', { ssk: 'device' });
  platform.answer('parents/user/signinByUcToken', { ssk: 'pupil', data: { id: 7 } });
  const manager: { user?: { token: string } } = {};
  let announce = () => {};
  const device = fakeDevice({
    'UtilsPlugin.startActivityByAction': () => {},
    'UtilsPlugin.getManagerInfo': () => manager,
  });
  const { exec } = window.deviceBridge!;
  Object.assign(window.deviceBridge!, {
    services: undefined,
    exec: (success: () => void, ...rest: unknown[]) => {
      if (rest[2] === 'listen') announce = success;
      else (exec as (...args: unknown[]) => void)(success, ...rest);
    },
  });

  const { hasFailed, retry } = open();
  expect(callsOf(device, 'UtilsPlugin.startActivityByAction')).toMatchObject([
    [{ action: 'com.qelv.manager.login', extra: { type: 1 } }],
  ]);
  await retry();
  expect(hasFailed.value).toBe(true);

  manager.user = { token: 'abc' };
  announce();
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('single.setInfo', {}, { replace: true }));
  expect(hasFailed.value).toBe(false);
  expect(platform.calls.at(-1)!.params).toEqual({ token: 'abc', ssk: 'device' });
});

it.each([
  [0, 0, 'single.login'],
  [1, 0, 'launcherLogin'],
  [1, 1, 'single.login'],
])("package type %i with the device manager's status %i starts at %s", async (packageType, status, state) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  fakeDevice({ 'UtilsPlugin.checkIntentAvailable': () => ({ status }) });
  appConf.packageType = packageType;
  expect(await firstState()).toBe(state);
  appConf.packageType = undefined;
});
