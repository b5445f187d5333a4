import { expect, it, vi } from 'vitest';
import { appConf } from '../config/appConf';
import { setAppProfile, useAppProfile } from '../profile';
import { fakeDevice } from '../../../tests/fakeDevice';
import { takeOverEarlierAccount } from './earlierVersions';
import { lokiService } from './lokiService';

const store = window.localStorage;
const documents = (values: object) =>
  JSON.stringify({
    filename: 'Marevo-appDB',
    collections: [{ name: 'commonKeyValue', data: [{ login: {}, ...values, meta: { revision: 3 }, $loki: 1 }] }],
  });
const user = { ssk: 's', info: { uid: 7 } };

it('migrates the account and its consent from the old document store, once', () => {
  store.setItem('Marevo-appDB', documents({ user, disclaimersAgree: true }));
  takeOverEarlierAccount();
  expect([lokiService.getKey('user'), lokiService.getKey('disclaimersAgree')]).toEqual([user, true]);
  expect(Object.keys(store).sort()).toEqual(['Marevo-appDB.disclaimersAgree', 'Marevo-appDB.user']);
});

it('keeps the old store until the account has been saved', () => {
  const old = documents({ user });
  store.setItem('Marevo-appDB', old);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.getItem(key),
    removeItem: (key: string) => store.removeItem(key),
    setItem() {
      throw new Error('full');
    },
  });
  takeOverEarlierAccount();
  expect([lokiService.getKey('user'), store.getItem('Marevo-appDB')]).toEqual([undefined, old]);
  vi.unstubAllGlobals();
  takeOverEarlierAccount();
  expect(lokiService.getKey('user')).toEqual(user);
});

it.each([
  [0, user],
  [2, undefined],
])('a sub-app of package type %i reads the keys without its prefix: %j', (packageType, found) => {
  setAppProfile({ ...useAppProfile(), storagePrefix: 'svapp:' });
  fakeDevice({});
  appConf.packageType = packageType;
  store.setItem('user', JSON.stringify(user));
  takeOverEarlierAccount();
  appConf.packageType = undefined;
  expect(lokiService.getKey('user')).toEqual(found);
  expect(store.getItem('user')).toBe(found ? null : JSON.stringify(user));
});
