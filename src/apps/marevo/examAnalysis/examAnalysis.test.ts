import { expect, it } from 'vitest';
import type { Classroom } from '@/kits/family';
import { getQuestionScores } from './api';
import { comparison } from './standing';

it('reads scores to one decimal, without rounding up', async () => {
  const reply = { data: { choices: [{ userScore: 8.96, classScoreAvg: 7.25, schoolScoreAvg: 6 }], writing: null } };
  const classroom = { request: { jsonp: async () => reply } } as unknown as Classroom;
  expect(await getQuestionScores(classroom)).toEqual([{ exerNo: '1', userScore: 8.9, classScoreAvg: 7.2, schoolScoreAvg: 6 }]);
});

it.each([
  [{ userScore: 95, classScoreAvg: 85.13, schoolScoreAvg: 97 }, '比班级平均高9.9分，比年级平均低2分'],
  [{ userScore: 80, classScoreAvg: 80.01 }, '与班级平均相同'],
  [{ classScoreAvg: 80 }, ''],
])('compares %j in words', (scores, words) => {
  expect(comparison({ startTime: 0, ...scores })).toBe(words);
});
