import { createPinia, setActivePinia } from 'pinia';
import { expect, it } from 'vitest';
import { setAppProfile } from '@/core/profile';
import { Role, useUser } from '@/core/session';
import { marevo } from './profile';

it.each([...Object.values(Role), undefined])('signs in an account of type %s, as a parent', (utype) => {
  setAppProfile(marevo);
  setActivePinia(createPinia());
  useUser().loginEnd({ ssk: 'own', data: { uid: 7, utype } });
  expect(useUser().info).toMatchObject({ uid: 7, utype: Role.parent });
});
