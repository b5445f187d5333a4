import { afterEach, expect, it, vi } from 'vitest';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { appConf } from '../config/appConf';
import { setAppProfile, useAppProfile } from '../profile';
import { runStartDuties } from './duties';

afterEach(() => void vi.useRealTimers());

it.each([
  ['pluvo', 'Android', 1],
  ['pluvo', 'Android app/phone.x', 0],
  ['pluvo', 'iPhone', 0],
  ['marevo', 'Android', 0],
] as const)('tracks the first screen; %s on "%s" sets the user agent %i times', async (name, agent, times) => {
  vi.useFakeTimers();
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  setAppProfile({ ...useAppProfile(), name });
  appConf.appKey = 'phone.x';
  fakeNavigation({ state: { name: 'main.home' }, router: { afterEach: () => {} } as any } as any);
  const device = fakeDevice({
    'AnalyticsPlugin.pageStart': () => {},
    'WebEnginePlugin.setUserAgent': () => {},
    'UtilsPlugin.checkAppInstall': () => ({ status: 1 }),
    'LocalNotificationPlugin.hasPermission': () => true,
  });
  void runStartDuties({});
  await vi.advanceTimersByTimeAsync(5000);
  expect(callsOf(device, 'AnalyticsPlugin.pageStart')).toEqual([['main.home']]);
  expect(callsOf(device, 'WebEnginePlugin.setUserAgent')).toEqual(Array(times).fill(['Android app/phone.x']));
});
