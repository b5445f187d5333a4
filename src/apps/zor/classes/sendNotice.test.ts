import { beforeEach, expect, it } from 'vitest';
import { setProfile, useProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import { sendNotice } from './sendNotice';

const notice = { title: '家长会', text: '周三下午', classid: [301] };

beforeEach(() => {
  setProfile({ ...useProfile(), pupil });
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 2, bvssk: 'room' } });
});

it.each([
  ['went out all the same', [{ _id: 1, title: '家长会', message: '周三下午', date: Date.now() }], true],
  ['never arrived', [{ _id: 1, title: '家长会', message: '周三下午', date: Date.now() - 86_400_000 }], false],
])('a notice whose answer is lost %s', async (_how, list, isSent) => {
  platform.answer('dsapi/news/listMsg', { data: { list } });
  const sent = sendNotice(notice);
  await (isSent ? expect(sent).resolves.toBeUndefined() : expect(sent).rejects.toMatchObject({ kind: 'transport' }));
  expect(platform.routes().filter((route) => route.endsWith('notice/send'))).toHaveLength(1);
});

it('a second try first looks whether the first one went out', async () => {
  platform.answer('dsapi/news/listMsg', { data: { list: [] } });
  const later = { ...notice, title: '运动会' };
  await expect(sendNotice(later)).rejects.toMatchObject({ kind: 'transport' });
  platform.answer('dsapi/news/listMsg', { data: { list: [{ _id: 2, title: '运动会', message: later.text, date: Date.now() }] } });
  await sendNotice(later);
  expect(platform.routes().filter((route) => route.endsWith('notice/send'))).toHaveLength(1);
});
