import { beforeEach, expect, it } from 'vitest';
import { setProfile, useProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../tests/platform';
import { withClassroomNumbers } from './classroomNumbers';
import { pupil } from './pupil';

const children = [{ id: 11, name: '小雨', account: 'yu', ssk: 'a' }, { id: 12, name: '小晴', ssk: 'b' }, { id: 13, name: '小雪', ssk: 'c' }];
const account = { ssk: 'parent', data: { id: 7, utype: 3, bvssk: 'school', children } };

beforeEach(() => {
  setProfile({ ...useProfile(), pupil, signingIn: { complete: withClassroomNumbers } });
  platform.answer('tsapi/user/signin', account);
});

const signIn = () => useUser().login({ username: 'a', pwd: 'b' });

it('a parent\'s children get the numbers that the school has for them, whatever its order', async () => {
  platform.answer('dsapi/system/getRelevance', { data: [{ id: 512, name: '小晴' }, { id: 511, name: '雨', account: 'yu' }] });
  await signIn();
  expect(children.map(({ id }) => pupil.find(id)?.bvinfo?.uid)).toEqual([511, 512, undefined]);
  expect(platform.calls.at(-1)!.params.ssk).toBe('school');
});

it.each([
  ['also where one has another name there', [[511, '雨'], [513, '小雪'], [512, '小晴']], [511, 512, 513]],
  ['not guessed where two have', [[513, '雪'], [512, '小晴'], [511, '雨']], [undefined, 512, undefined]],
  ['not guessed where the school does not know them all', [[512, '小晴'], [513, '雪']], [undefined, 512, undefined]],
])('children are found %s', async (_how, known, numbers) => {
  platform.answer('dsapi/system/getRelevance', { data: known.map(([id, name]) => ({ id, name, userYear: 2023 })) });
  await signIn();
  expect(children.map(({ id }) => pupil.find(id)?.bvinfo?.uid)).toEqual(numbers);
  expect(pupil.find(12)?.bvinfo?.userYear).toBe(2023);
});

it.each([{ status: 1, msg: '稍后再试' }, { data: null }])('they keep their numbers when the school later answers %j', async (reply) => {
  platform.answer('dsapi/system/getRelevance', { data: [{ id: 511, account: 'yu' }] });
  await signIn();
  platform.answer('dsapi/system/getRelevance', reply);
  await signIn();
  expect(pupil.find(11)?.bvinfo?.uid).toBe(511);
});

it('nobody is signed in as the parent of nameless children because the network failed', async () => {
  await expect(signIn()).rejects.toMatchObject({ kind: 'transport' });
  expect(useUser().info).toBeUndefined();
});
