import { expect, test } from 'vitest';
import type { ScannedExercise } from '@/device/plugins/scannedCard';
import { joinAnswers } from './joinAnswers';

const piece = (order: number, answer = `<img src = p${order} order=${order} />`) => ({
  subjectiveID: 31,
  answer,
  order,
  total: 2,
});
const written = (exerciseItemID: number, answers: object[]) => ({
  exerciseItemID,
  num: '1',
  type: 3,
  answers,
  option: [],
  itemScore: 10,
});
const part = (itemCount: number, ...items: object[]) =>
  ({ exerciseID: 5, num: '9', type: 4, itemCount, items }) as unknown as ScannedExercise;

test('merges an answer and an exercise that span two cards', () => {
  const cards = [
    part(2, written(51, [piece(1)])),
    part(2, written(51, [piece(2)]), {
      exerciseItemID: 52,
      num: '2',
      type: 1,
      option: [7],
      optionsIDs: [7, 8],
      optionsnum: 2,
    }),
  ];
  const before = structuredClone(cards);
  expect(joinAnswers(cards)).toEqual([
    {
      exerciseID: 5,
      type: 4,
      itemCount: 2,
      items: [
        {
          exerciseItemID: 51,
          type: 3,
          itemScore: 10,
          subjectiveHandle: 0,
          answers: [{ ...piece(1), answer: '<img src = p1 order=1 /><img src = p2 order=2 />', subjectiveAppend: 0 }],
        },
        { exerciseItemID: 52, type: 1, option: [7] },
      ],
    },
  ]);
  expect(cards).toEqual(before);
});

test('flags answers and exercises that continue on a missing card, and drops empty answers', () => {
  expect(joinAnswers([part(2, written(51, [piece(1)])), { ...part(1, written(61, [])), exerciseID: 6 }])).toMatchObject(
    [{ exerciseID: 5, itemHandle: 1, items: [{ subjectiveHandle: 1, answers: [{ subjectiveAppend: 1 }] }] }],
  );
});
