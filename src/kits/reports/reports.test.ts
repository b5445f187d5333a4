import { expect, it } from 'vitest';
import { inBands, masteredOrNot } from './bands';
import { typeScoresOf } from './typeScores';

it('groups knowledge points by mastery level and leaves out empty levels', () => {
  const points = [80, 79.9, 60, 100].map((rate) => ({ name: `${rate}`, rate }));
  const named = (bands = inBands(points)) => bands.map((band) => [band.name, ...band.points.map(({ name }) => name)]);
  expect(named()).toEqual([
    ['掌握较好', '80', '100'],
    ['需要加强', '79.9', '60'],
  ]);
  expect(named(inBands(points, masteredOrNot))).toEqual([
    ['已掌握', '80', '100'],
    ['未掌握', '79.9', '60'],
  ]);
});

it('counts an exercise once, and as right only if all its items are right', () => {
  const item = (exerciseID: number, typeName: string, scoreRate: number) => ({
    exerciseID,
    typeName,
    scoreRate,
    isRight: scoreRate === 100,
  });
  const items = [
    item(10, '填空题', 100),
    item(9, '填空题', 100),
    item(9, '填空题', 50),
    item(2, '单选题', 0),
    item(11, '', 100),
  ];
  expect(typeScoresOf(items)).toEqual([
    { name: '单选题', right: 0, total: 1, rate: 0 },
    { name: '填空题', right: 1, total: 2, rate: 87.5 },
  ]);
});
