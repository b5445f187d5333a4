import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { pupil } from './pupil';

const children = [{ uid: 11, name: '小雨', ssk: 'first', bvssk: 'room' }, { uid: 12, name: '小风', ssk: 'second' }];

it.each([
  ['a pupil', { utype: 1, bvssk: 'own' }, { uid: 1, ssk: 'account', room: 'own', mayAct: true, answer: '我的答案' }],
  ['a teacher', { utype: 2 }, { uid: 1, ssk: 'account', room: undefined, mayAct: true, answer: 'TA的答案' }],
  ['a parent', { utype: 3, children }, { uid: 11, ssk: 'first', room: 'room', mayAct: false, answer: '小雨的答案' }],
])('%s', (_who, info, wanted) => {
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, name: '林', ...info } });
  const { uid, ssk, bvinfo } = pupil.current()!;
  expect({ uid, ssk, room: bvinfo?.ssk, mayAct: pupil.mayAct(), answer: pupil.words.answer }).toEqual(wanted);
});

it('a parent who chooses another child speaks for that one', () => {
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 3, children } });
  pupil.select!(12);
  expect(pupil.current()).toMatchObject({ uid: 12, ssk: 'second' });
});
