/*
 * Sends groups of appraisals through a fake platform and checks that no accepted group goes out
 * twice. After a refusal, a second call sends just what is left; after a lost reply, the list of
 * sent appraisals decides.
 */
import { expect, it } from 'vitest';
import type { Member } from '@/kits/people/classes/classes';
import { requestSV } from '@/core/requests';
import { useUser } from '@/core/session';
import { platform } from '../../../../../tests/platform';
import { sendGroups, type Group } from './groups';

const groupOf = (no: number, text: string, name: string): Group => ({
  no,
  text,
  students: [{ uid: no, name } as Member],
});
/**
 * `groupOf` uses the group's number as its student's uid, so the first receiver tells which group
 * a request carried.
 */
const sent = () =>
  platform.calls
    .filter(({ route }) => route.endsWith('appraise/send'))
    .map(({ params }) => JSON.parse(params.data!).appraise[0].receiver[0]);

it('resends only the group that was rejected', async () => {
  useUser().loginEnd({ ssk: 's', data: { uid: 1 } });
  let refusals = 1;
  platform.answer('selvo/appraise/sendList');
  // The counter drops only for the group with 三, so its first request is refused and its second
  // accepted.
  platform.answer('selvo/appraise/send', ({ params }) =>
    params.data!.includes('三') && refusals-- > 0 ? { status: 1, msg: '稍后再试' } : {},
  );
  const groups = [groupOf(1, '一', '李明'), groupOf(2, '三', '王芳'), groupOf(4, '四', '张伟')];
  expect(await sendGroups(requestSV, groups)).toBe(false);
  expect(await sendGroups(requestSV, groups)).toBe(true);
  // The first call sends 1, 2 (refused) and 4; the second sends 2 alone.
  expect(sent()).toEqual([1, 2, 4, 2]);
});

it.each([
  ['is the one just sent', '李明：好', '李明家长', true],
  ['has another text for the same student', '进步很大', '李明家长', false],
  ['has the same text for another student', '###：好', '王芳', false],
  ['was already listed before sending', undefined, '', false],
])('after a lost reply, checks the latest listed appraisal, which %s', async (_which, text, person, isThere) => {
  useUser().loginEnd({ ssk: 's', data: { uid: 1 } });
  const earlier = { id: 1, text: '李明：好，今天表现很好', date: Date.now(), opposite: [{ title: '李明家长' }] };
  const latest = text ? [{ ...earlier, id: 2, text, opposite: [{ title: person }] }] : [];
  // `latest` joins the list once a send is recorded, so a listing made before that shows `earlier`
  // alone.
  platform.answer('selvo/appraise/sendList', () => ({ data: { list: [...(sent().length ? latest : []), earlier] } }));
  expect(await sendGroups(requestSV, [groupOf(1, '###：好', '李明')])).toBe(isThere);
});
