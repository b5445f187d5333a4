import { expect, it, vi } from 'vitest';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { useAppProfile } from '../profile';
import { appBack } from './appBack';

it.each([
  ['marevo', undefined, 'Android', []],
  ['Pluvo', true, 'Android', [[]]],
  ['Pluvo in a TBS web view, without killing the process', true, 'Android TBS', []],
])('a second back press on the home screen exits %s', (_app, endsProcess, agent, ended) => {
  vi.useFakeTimers();
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  const device = fakeDevice({ 'SystemPlugin.exitApp': () => {}, 'UtilsPlugin.exitProcess': () => {} });
  Object.assign(useAppProfile(), { endsProcess });
  fakeNavigation({ state: { name: useAppProfile().homeState, url: '' } });
  appBack();
  expect(callsOf(device, 'SystemPlugin.exitApp')).toEqual([]);
  appBack();
  expect([callsOf(device, 'SystemPlugin.exitApp'), callsOf(device, 'UtilsPlugin.exitProcess')]).toEqual([[[]], ended]);
  vi.runAllTimers();
  vi.useRealTimers();
});
