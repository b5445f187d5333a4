import { expect, it } from 'vitest';
import { correctReportCard, reportCard } from './reportCard';

const student = (uid: number) => ({ uid, uname: `学生${uid}`, number: `0${uid}` });

it('computes averages, score bands and ranks from the first and final attempts', () => {
  const report = reportCard([
    {
      ...student(1),
      result: [
        { type: 1, score: 40, scoreRate: 50, aeid: 11 },
        { type: 2, score: 64, scoreRate: 80, aeid: 12 },
      ],
    },
    { ...student(2), result: [{ type: 2, score: 64, scoreRate: 80, aeid: 21 }] },
    {
      ...student(3),
      result: [
        { type: 1, score: 72, scoreRate: 90, aeid: 31 },
        { type: 3, score: 1, scoreRate: 1 },
      ],
    },
    { ...student(4), result: [] },
  ]);
  expect(report).toMatchObject({
    firstAverage: 44,
    firstAverageRate: 55,
    firstStage: [1, 0, 0, 1, 1],
    average: 32,
    averageRate: 40,
    stage: [0, 0, 0, 2, 0],
  });
  expect(report.result.list).toMatchObject([
    { uid: 1, number: 1, ranking: 1, aeid: 12, score: 64, firstScore: 40 },
    { uid: 2, ranking: 1, firstScore: 64, firstScoreRate: 80 },
    { uid: 3, ranking: 3, aeid: 31, score: 0, firstScore: 72 },
    { uid: 4, ranking: 3, score: 0, firstScore: 0 },
  ]);
  expect(reportCard([])).toMatchObject({ average: 0, firstAverageRate: 0 });
});

it('computes the score bands, ranks and average of one test', () => {
  const scores = [45, 42, 42, 35, 29.75, undefined];
  const { stage, result } = correctReportCard(
    scores.map((score, uid) => ({ ...student(uid), score, scoreRate: 'x' })),
    50,
  );
  expect(stage).toEqual([2, 0, 1, 2, 1]);
  expect(result.list.map(({ ranking }) => ranking)).toEqual([1, 2, 2, 4, 5, 6]);
  expect(result).toMatchObject({ average: 193.75 / 6, averageRate: 0 });
});
