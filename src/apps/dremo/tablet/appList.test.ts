import { expect, it } from 'vitest';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { getApps } from './appList';

it('lists each installed and visible app once', async () => {
  const app = (packageName: string, type: number, visibleType = 1) => ({
    packageName,
    type,
    visibleType,
    name: `${packageName}${type}`,
    icon: '',
  });
  fakeDevice({
    'UtilsPlugin.getAppData': () => [
      app('a', 1),
      app('b', 2),
      app('a', 3),
      app('hidden', 3, 0),
      app('gone', 3, 2),
      app('other', 4),
    ],
    'UtilsPlugin.checkAppInstall': (name: string, wholeWord: boolean) => ({
      status: Number(name === 'gone'),
      msg: wholeWord ? '' : 'com.qelv.store2',
    }),
  });
  expect((await getApps()).map(({ packageName, name }) => [packageName, name])).toEqual([
    ['com.android.settings', '设置'],
    ['com.qelv.store2', 'Tovaro'],
    ['a', 'a1'],
    ['b', 'b2'],
  ]);
});
