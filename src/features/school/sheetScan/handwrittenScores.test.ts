import { expect, test } from 'vitest';
import type { ScannedExercise } from '@/device/plugins/scannedCard';
import { readScores, scoreWarning } from './handwrittenScores';

const exercise = (num: string, numList: (number | null)[], { type = 3, itemScore = 10 } = {}) =>
  ({ exerciseID: num, type, num, items: [{ num: '2', type: 3, itemScore, numList }] }) as unknown as ScannedExercise;

test.each<[(number | null)[], number | string | undefined]>([
  [[7, 5], '7.5'],
  [[7, null], 7],
  [[null, null], 0],
  [[null, 8, null], 8],
  [[1, 0, 0], 10],
  [[1, 0, 5], undefined],
  [[1, null, 5], undefined],
  [[null, 1, null, 0], undefined],
  [[1, null, 0, 5], undefined],
  [[1], undefined],
])('reads the score boxes %j as %j', (boxes, score) => {
  const read = exercise('1', boxes);
  readScores([read]);
  expect(read.items[0]!.sScore).toBe(score);
});

test('warns about scores that are unreadable or too high', () => {
  const found = readScores([
    exercise('3', [1, null, 5]),
    exercise('5', [1, null, 5], { type: 4 }),
    exercise('7', [9, 0], { itemScore: 8 }),
    exercise('8', [2, 0]),
  ]);
  expect(scoreWarning(found)).toBe(
    '第3题、第5-2题分数填写有误，第7题填写分值超过满分值，题目将被视为未评分，请在提交答题卡后到【批改主观题】模块修改分数',
  );
});
