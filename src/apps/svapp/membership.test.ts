import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { platform } from '../../../tests/platform';
import { isAdmitted } from './membership';

const route = 'selvo/user/vipStatus';

it.each([
  ['has none', { vip: { status: 0 } }, 0, false],
  ['has just bought one', { vip: { status: 0 } }, 1, true],
  ['has one', { vip: { status: 1 } }, undefined, true],
  ['has an unknown status', {}, undefined, true],
])('checks the service plan of a pupil who %s', async (_who, plan, present, admitted) => {
  fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, ...plan } });
  platform.answer(route, { data: { vip: { status: present } } });
  expect(await isAdmitted()).toBe(admitted);
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(present === undefined ? [] : ['pupil']);
});
