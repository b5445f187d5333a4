import { beforeEach, expect, it } from 'vitest';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import { sendNotice } from './sendNotice';

const notice = { title: '家长会', text: '周三下午', classid: [301] };

beforeEach(() => {
  setAppProfile({ ...useAppProfile(), pupil });
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 2, bvssk: 'room' } });
  platform.answer('dsapi/news/viewMsg', ({ params }) => ({
    data: { title: '家长会', message: params._id === '3' ? '周四上午' : '周三下午' },
  }));
});

const listed = (_id: number) => ({ _id, title: '家长会', date: Date.now() });
const listAnswers = (...list: object[]) => platform.answer('dsapi/news/listMsg', { data: { list } });
const posts = () => platform.calls.filter(({ route }) => route.endsWith('notice/send'));

/** Makes sending fail with a lost reply; afterwards the notice list returns `listedThen`. */
const loseAnswer = (...listedThen: object[]) =>
  platform.answer('dsapi/notice/send', () => {
    listAnswers(...listedThen);
    throw Object.assign(new Error('lost'), { httpStatus: 0 });
  });

it.each([
  ['was sent', [listed(2), listed(1)], true],
  ['was not sent, although an identical older notice is listed', [listed(1)], false],
  ['was not sent, although a new notice with the same title is listed', [listed(3), listed(1)], false],
])('after a lost reply, detects that the notice %s', async (_how, listedThen, isSent) => {
  listAnswers(listed(1));
  loseAnswer(...listedThen);
  const sent = sendNotice({}, notice);
  await (isSent ? expect(sent).resolves.toBeUndefined() : expect(sent).rejects.toMatchObject({ kind: 'transport' }));
  expect(posts()).toHaveLength(1);
});

it('checks whether the first try arrived before it retries', async () => {
  const attempt = {};
  listAnswers(listed(1));
  loseAnswer(listed(1));
  await expect(sendNotice(attempt, notice)).rejects.toMatchObject({ kind: 'transport' });
  listAnswers(listed(2), listed(1));
  await sendNotice(attempt, notice);
  expect(posts()).toHaveLength(1);
});

it('escapes the text, so that it is shown as typed', async () => {
  listAnswers();
  platform.answer('dsapi/notice/send');
  await sendNotice({}, { ...notice, text: '若 a<b，c>0，则 ac<bc。\n请带圆规。' });
  expect(posts()[0]!.params['data[text]']).toBe('若 a&lt;b，c&gt;0，则 ac&lt;bc。<br>请带圆规。');
});
