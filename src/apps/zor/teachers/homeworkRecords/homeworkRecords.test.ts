import { beforeEach, expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../../tests/platform';
import { getClassRecord, getRates, recordGroups } from './api';

beforeEach(() => {
  useUser().loginEnd({ data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
});

it('gives each part of a question its own rate', async () => {
  const exercise = (id: number, ...items: number[]) => ({
    id,
    item: items.map((exerciseItemID) => ({ exerciseItemID })),
  });
  platform.answer('teachingV3/homework/examDetail', {
    data: { topic: [{ exercises: [exercise(1, 11)] }, { exercises: [exercise(2, 21, 22), exercise(3, 31)] }] },
  });
  platform.answer('teachingV3/stat/getRate', {
    data: {
      rates: [
        { itemID: '22', rate: '40' },
        { itemID: 11, rate: 90 },
      ],
    },
  });
  const { rates, exerciseIds } = await getRates({});
  expect(exerciseIds).toEqual([1, 2, 3]);
  expect(rates.map(({ position, label, rate }) => [position, label, rate])).toEqual([
    [0, '1', 90],
    [1, '2-1', 0],
    [1, '2-2', 40],
    [2, '3', 0],
  ]);
  platform.answer('teachingV3/stat/getRate', { data: null });
  expect((await getRates({})).rates).toEqual([]);
});

it('lists after-class homework first, and leaves out empty groups', async () => {
  const items = [
    { type: '1', title: '预习单' },
    { type: 2, title: '练习' },
  ];
  platform.answer('teachingV3/homework/check', { data: { situation: { items } } });
  const record = await getClassRecord(5);
  expect(recordGroups(record!).map(({ title }) => title)).toEqual(['课后作业', '预习作业']);
  record!.situation.items.pop();
  expect(recordGroups(record!).map(({ title }) => title)).toEqual(['预习作业']);
  platform.answer('teachingV3/homework/check', { data: null });
  expect(await getClassRecord(5)).toBeUndefined();
});
