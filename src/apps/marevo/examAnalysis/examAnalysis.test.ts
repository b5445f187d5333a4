import { expect, it } from 'vitest';
import type { Classroom } from '@/kits/pupil';
import { getLosses, getQuestionScores } from './api';
import { comparison, questionsInWords } from './standing';

const classroomWith = (data: unknown) => ({ request: { jsonp: async () => ({ data }) } }) as unknown as Classroom;

it('reads scores to one decimal, without rounding up', async () => {
  const classroom = classroomWith({
    choices: [{ userScore: 8.96, classScoreAvg: 7.25, schoolScoreAvg: 6 }],
    writing: null,
  });
  expect(await getQuestionScores(classroom)).toEqual([
    { exerNo: '1', userScore: 8.9, classScoreAvg: 7.2, schoolScoreAvg: 6 },
  ]);
});

it('rounds lost marks to one decimal, and reads missing values as 0', async () => {
  const { exerTypes, exerDiff } = await getLosses(
    classroomWith({ exerTypes: [{ type: 1, loseScore: 1.1 + 2.2 }], exerDiff: { simple: null } }),
    {},
  );
  expect([exerTypes[0]!.loseScore, exerDiff.simple.loseScore]).toEqual([3.3, 0]);
});

it.each([
  [{ userScore: 95, classScoreAvg: 85.13, schoolScoreAvg: 97 }, '比班级平均高9.9分，比年级平均低2分'],
  [{ userScore: 80, classScoreAvg: 80.01 }, '与班级平均相同'],
  [{ classScoreAvg: 80 }, ''],
])('compares %j in words', (scores, words) => {
  expect(comparison({ startTime: 0, ...scores })).toBe(words);
});

it.each([
  [[4, 5], '1道题低于班级平均分'],
  [[5, 5], '每道题都不低于班级平均分'],
  [[undefined, 5], undefined],
])('summarises question scores %j against a class average of 5', (scores, words) => {
  expect(questionsInWords(scores.map((userScore) => ({ exerNo: '', userScore, classScoreAvg: 5 })))).toBe(words);
});
