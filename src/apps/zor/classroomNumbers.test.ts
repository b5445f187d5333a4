import { beforeEach, describe, expect, it } from 'vitest';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../tests/platform';
import { withClassroomNumbers } from './classroomNumbers';
import { pupil } from './pupil';

const children = [
  { id: 11, name: '小雨', account: 'yu', ssk: 'a', schoolTypeID: 1 },
  { id: 12, name: '小晴', ssk: 'b' },
  { id: 13, name: '小雪', ssk: 'c', schoolTypeID: 2 },
];
const account = { ssk: 'parent', data: { id: 7, utype: 3, bvssk: 'school', children } };

beforeEach(() => {
  setAppProfile({ ...useAppProfile(), pupil, signingIn: { complete: withClassroomNumbers } });
  platform.answer('tsapi/user/signin', account);
});

const signIn = () => useUser().login({ username: 'a', pwd: 'b' });

it("gives a parent's children their classroom ids, in whatever order the school lists them", async () => {
  platform.answer('dsapi/system/getRelevance', {
    data: [
      { id: 512, name: '小晴' },
      { id: 511, name: '雨', account: 'yu' },
    ],
  });
  await signIn();
  expect(children.map(({ id }) => pupil.find(id)?.bvinfo?.uid)).toEqual([511, 512, undefined]);
  expect(platform.calls.at(-1)!.params.ssk).toBe('school');
});

it.each([
  [
    'pairs the one child who has a different name at school',
    [
      [511, '雨'],
      [513, '小雪'],
      [512, '小晴'],
    ],
    [511, 512, 513],
  ],
  [
    'does not guess if two children have different names at school',
    [
      [513, '雪'],
      [512, '小晴'],
      [511, '雨'],
    ],
    [undefined, 512, undefined],
  ],
  [
    'does not guess if a child is missing from the list',
    [
      [512, '小晴'],
      [513, '雪'],
    ],
    [undefined, 512, undefined],
  ],
])('matches children with the school list: %s', async (_how, known, numbers) => {
  platform.answer('dsapi/system/getRelevance', { data: known.map(([id, name]) => ({ id, name, userYear: 2023 })) });
  await signIn();
  expect(children.map(({ id }) => pupil.find(id)?.bvinfo?.uid)).toEqual(numbers);
  expect(pupil.find(12)?.bvinfo?.userYear).toBe(2023);
});

describe('children who have other names at school', () => {
  const academy = 'parents/user/GetBvUserInfoBySSK';
  const numbers = () => children.map(({ id }) => pupil.find(id)?.bvinfo?.uid);
  const listed = (stages: Record<number, number>) =>
    platform.answer('dsapi/system/getRelevance', {
      data: [
        ...Object.entries(stages)
          .reverse()
          .map(([id, schoolTypeID]) => ({ id: Number(id), name: '别名', schoolTypeID })),
        { id: 512, name: '小晴' },
      ],
    });

  it.each<[string, Record<number, number>, Record<string, object>, unknown[]]>([
    [
      'are paired by the ids that the academy returns, whatever their school stages',
      { 511: 2, 513: 1 },
      { a: { data: { uid: '511' } }, c: { data: { uid: 513 } } },
      [511, 512, 513],
    ],
    [
      'are paired if the academy knows only one of two',
      { 511: 2, 513: 2 },
      { a: { data: { uid: 511 } } },
      [511, 512, 513],
    ],
    [
      'stay unpaired if the academy fails, because a school stage may fit a sibling',
      { 511: 2, 513: 1 },
      {},
      [undefined, 512, undefined],
    ],
    ['stay unpaired if the academy fails and they share a stage', { 511: 2, 513: 2 }, {}, [undefined, 512, undefined]],
    [
      "stay unpaired if the academy's reply contradicts the only possible match",
      { 513: 1 },
      { a: { data: null }, c: { data: { uid: 999 } } },
      [undefined, 512, undefined],
    ],
  ])('%s', async (_how, stages, replies, expected) => {
    listed(stages);
    platform.answer(academy, ({ params }) => replies[params.ssk!] ?? { status: 1 });
    await signIn();
    expect(numbers()).toEqual(expected);
    expect(platform.calls.filter(({ route }) => route === academy).map(({ params }) => params.ssk)).toEqual(['a', 'c']);
  });

  it('are looked up only with a session of their own', async () => {
    listed({ 511: 2, 513: 2 });
    const [first, ...others] = children;
    platform.answer('tsapi/user/signin', {
      ...account,
      data: { ...account.data, children: [{ ...first, ssk: undefined }, ...others] },
    });
    await signIn();
    expect(platform.calls.filter(({ route }) => route === academy).map(({ params }) => params.ssk)).toEqual(['c']);
  });

  it('keep their classroom ids if the academy fails at a later sign-in', async () => {
    listed({ 511: 2, 513: 2 });
    platform.answer(academy, ({ params }) => ({ data: { uid: params.ssk === 'a' ? 511 : 513 } }));
    await signIn();
    platform.answers.delete(academy);
    await signIn();
    expect(numbers()).toEqual([511, 512, 513]);
  });
});

it.each([{ status: 1, msg: '稍后再试' }, { data: null }])(
  'keeps the stored ids when the school later replies %j',
  async (reply) => {
    platform.answer('dsapi/system/getRelevance', { data: [{ id: 511, account: 'yu' }] });
    await signIn();
    platform.answer('dsapi/system/getRelevance', reply);
    await signIn();
    expect(pupil.find(11)?.bvinfo?.uid).toBe(511);
  },
);

it('fails the first sign-in if a network error prevents loading the classroom ids', async () => {
  await expect(signIn()).rejects.toMatchObject({ kind: 'transport' });
  expect(useUser().info).toBeUndefined();
});
