import { expect, it } from 'vitest';
import { ratesOf } from './practiceRates';
import { answersOf } from './questionAnswers';

const rate = (exerNo: string, exerciseType: number, subNo = '') => ({ rate: 50, exerNo, exerciseType, subNo });

it('gives all parts of a question the position of that question', () => {
  const rates = ratesOf([
    rate('1', 1),
    rate('2', 4, '1'),
    rate('2', 4, '2'),
    rate('3', 3, '1'),
    rate('', 1),
    rate('', 1),
  ]);
  expect(rates.map(({ position, label }) => [position, label])).toEqual([
    [0, '1'],
    [1, '2-1'],
    [1, '2-2'],
    [2, '3'],
    [3, '5'],
    [4, '6'],
  ]);
});

it("lists a student's choices in option order, and labels empty answers", () => {
  const options = [{ id: 11 }, { id: 12 }, { id: 13 }];
  const items = [
    {
      options,
      list: [
        { id: 1, myOptions: ['12', 11], myAnswer: [] },
        { id: 2, myOptions: [13], myAnswer: [] },
      ],
    },
    { options: [], list: [{ id: '1', myOptions: [], myAnswer: ['x=1', ''] }] },
  ];
  expect([1, 2, 3].map((uid) => answersOf(items, uid))).toEqual([['AB', 'x=1，未作答'], ['C'], []]);
});
