import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { platform } from '../../../../tests/platform';
import { byInitial, getOwnClasses } from './ownClasses';

const member = (name: string) => ({ uid: name, name }) as never;

it('groups people by the initials of their surnames', async () => {
  const sections = await byInitial(['张伟', '李明', '曾小满', 'Bob', '李娜'].map(member));
  expect(sections.map(({ initial, members }) => [initial, ...members.map(({ name }) => name)])).toEqual([
    ['B', 'Bob'],
    ['L', '李明', '李娜'],
    ['Z', '曾小满', '张伟'],
  ]);
});

it('shares one request between concurrent callers, and reloads after a failure or for another account', async () => {
  const signIn = (uid: number) =>
    useUser().loginEnd({ data: { uid, children: [{ uid, bvinfo: { uid, ssk: 's', host: 'https://east.test' } }] } });
  signIn(1);
  await expect(getOwnClasses()).rejects.toBeTruthy();
  platform.answer('dsapi/class/getList', {
    data: { class: [{ id: 301, name: '八年级（3）班', member: [{ count: 46 }] }] },
  });
  const [first, second] = await Promise.all([getOwnClasses(), getOwnClasses()]);
  expect([first, second]).toMatchObject([[{ id: 301, member: [{ count: 46 }] }], [{ id: 301 }]]);
  expect(platform.calls).toHaveLength(2);
  serviceManager.clearCache();
  signIn(2);
  await getOwnClasses();
  expect(platform.calls).toHaveLength(3);
});
