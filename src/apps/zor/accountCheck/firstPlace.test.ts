import { expect, it } from 'vitest';
import { readAccount } from '@/core/session';
import { firstPlace } from './firstPlace';

const school = { schoolID: 1, schoolTypeID: 2 };
const child = { uid: 9, ...school };

it.each([
  ['a teacher of a school', { utype: 2, name: '李志强', ...school }, 'main.home'],
  ['a pupil without a school', { utype: 1, name: '陈宇航', schoolTypeID: 2 }, 'main.accountCheckout2'],
  ['a parent', { utype: 3, name: '林晓梅', children: [child] }, 'main.home'],
  ['a parent without a name', { utype: 3, children: [child] }, 'main.accountCheckout'],
  ['a parent without a child', { utype: 3, name: '林晓梅' }, 'main.accountCheckout'],
  [
    'a parent whose first child has no school',
    { utype: 3, name: '林晓梅', children: [{ uid: 8, schoolTypeID: 2 }, child] },
    'main.accountCheckout2',
  ],
  ['a user with a school and textbooks', { utype: 3, schoolId: 1, hasTextbook: 1 }, 'main.home'],
])('picks the first screen for %s', (_who, info, state) => expect(firstPlace(readAccount(info)).state).toBe(state));
