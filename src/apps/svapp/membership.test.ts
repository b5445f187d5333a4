import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { isAdmitted } from './membership';

it.each([
  ['has none', { vip: { status: 0 } }, false],
  ['has one', { vip: { status: 1 } }, true],
  ['has an unknown status', {}, true],
])('checks the service plan of a pupil who %s', (_who, plan, admitted) => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, ...plan } });
  expect(isAdmitted()).toBe(admitted);
});
