import { expect, it } from 'vitest';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { askQuestion } from '@/features/school/homework/questions';
import { getClassroom } from '@/kits/pupil';
import { platform } from '../../../tests/platform';
import { pupil } from './pupil';

const children = [
  { uid: 11, name: '小雨', ssk: 'first', bvssk: 'room', bvinfo: { uid: 110 } },
  { uid: 12, name: '小风', ssk: 'second' },
];

it.each([
  ['a pupil', { utype: 1, bvssk: 'own' }, { uid: 1, ssk: 'account', room: 'own', mayAct: true, answer: '我的答案' }],
  ['a teacher', { utype: 2 }, { uid: 1, ssk: 'account', room: undefined, mayAct: true, answer: 'TA的答案' }],
  [
    'a parent',
    { utype: 3, bvssk: 'own', children },
    { uid: 11, ssk: 'first', room: 'own', mayAct: false, answer: '小雨的答案' },
  ],
])('describes the current pupil when %s is signed in', (_who, info, wanted) => {
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, name: '林', ...info } });
  const { uid, ssk, bvinfo } = pupil.current()!;
  expect({ uid, ssk, room: bvinfo?.ssk, mayAct: pupil.mayAct(), answer: pupil.words.answer }).toEqual(wanted);
});

it("sends a parent's classroom requests with the parent's session and the selected child's id, but a question as the parent", async () => {
  setAppProfile({ ...useAppProfile(), pupil });
  platform.answer('dsapi/a/b');
  platform.answer('teachingV3/message/ask', { data: { questionID: 5 } });
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 3, bvssk: 'own', children } });
  pupil.select!(11);
  const { request } = await getClassroom();
  await request.jsonp('a/b', { uid: '' });
  await request.jsonp('a/b', { uid: 7 });
  await askQuestion({ request }, {}, '几点交？');
  expect(platform.calls.map(({ params }) => params)).toEqual([
    { ssk: 'own', uid: '110' },
    { ssk: 'own', uid: '7' },
    { ssk: 'own', question: '几点交？' },
  ]);

  // A child without a classroom id has no classroom account.
  pupil.select!(12);
  expect(pupil.current()).toMatchObject({ uid: 12, ssk: 'second', bvinfo: undefined });
});
