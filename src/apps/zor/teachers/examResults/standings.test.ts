import { expect, it } from 'vitest';
import { platform } from '../../../../../tests/platform';
import { useUser } from '@/core/session';
import { getRates } from './api';
import { placesOf } from './standings';

it('gives equal scores the same class and grade rank, and no rank to a student without a score', () => {
  const scores = [95, 90, 90, 80, 70].map((score, uid) => ({ uid, score }));
  const places = placesOf(
    [1, 3, 9, 4, 2].map((id) => ({ id, name: '', class: id === 4 ? '2班' : '1班', examNo: '' })),
    scores,
  ).map(({ id, gradePlace, classPlace }) => [id, gradePlace, classPlace]);
  expect(places).toEqual([
    [1, 2, 1],
    [2, 2, 1],
    [3, 4, 3],
    [4, 5, 1],
    [9, undefined, undefined],
  ]);
});

it('merges the items of a question into one row that links to its position in the paper', async () => {
  useUser().loginEnd({ ssk: 'a', data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
  platform.answer('tms/exercise/getScoreRate', {
    data: {
      rates: [
        [11, 1, 50],
        [21, 2, 20],
        [22, 2, 30],
        [23, 2, 10],
      ].map(([itemID, exerciseID, rate]) => ({ itemID, exerciseID, rate })),
    },
  });
  platform.answer('tms/exam/getExam', {
    data: {
      topic: [
        {
          exercises: [
            { item: [{ exerciseItemID: 11 }] },
            { item: [21, 22, 23].map((exerciseItemID) => ({ exerciseItemID })) },
          ],
        },
      ],
    },
  });
  expect(await getRates({ id: 5, examID: 8, classID: 'all' })).toEqual({
    exerciseIds: [1, 2],
    rates: [
      { position: 0, label: '1', rate: 50 },
      { position: 1, label: '2-1', rate: 60 },
    ],
  });
  expect(platform.calls[0]!.params.classID).toBeUndefined();
});
