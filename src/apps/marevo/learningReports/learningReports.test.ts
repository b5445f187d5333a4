/*
 * Checks the calculations behind the learning reports: study time, answer shares, slice colours
 * and grouping by year. The inputs are plain objects, and many sit right at a rounding limit.
 */
import { expect, it } from 'vitest';
import { byYear } from './byYear';
import { byDifficulty, byRight, byType, percentOf } from './shares';
import { minutesText, studyTimeOf } from './studyTime';

const time = (homework = 0, scanExam = 0, examination = 0) => ({ homework, scanExam, examination });

// Each kind is rounded before adding, so 29 s against 30 s gives 0 and 1 minutes. With 65 s
// against 60 s both totals are 1 minute, so the direction is 0 despite the longer time.
it.each([
  [time(5400), time(), '1小时30分钟', '1小时30分钟', 1],
  [time(3599), time(3599), '1小时', '0分钟', 0],
  [time(2400, 2400, 2400), time(3000), '2小时', '1小时10分钟', 1],
  [time(29), time(30), '0分钟', '1分钟', -1],
  [time(65), time(60), '1分钟', '0分钟', 0],
])('compares the study time %j with the previous %j', (now, before, total, change, direction) => {
  expect(studyTimeOf(now, before)).toMatchObject({ total, change, direction });
});

it.each([
  [-5400, '1小时30分钟'],
  [7200, '2小时'],
  [3660, '1小时1分钟'],
  [3570, '1小时'],
  [59, '1分钟'],
])('formats %i seconds', (seconds, text) => {
  expect(minutesText(seconds)).toBe(text);
});

// Difficulties 0 and 7 both count as hard, which gives the 2.
it('counts answers by result and by difficulty, including empty groups', () => {
  const answers = {
    answers: [{ isRight: true, num: 12 }],
    exerTypes: [],
    exerDiff: [
      { diff: 2, num: 3 },
      { diff: 5, num: 1 },
      { diff: 0, num: 1 },
      { diff: 7, num: 1 },
    ],
  };
  const values = (shares: { value: number }[]) => shares.map(({ value }) => value);
  expect([values(byRight(answers)), values(byDifficulty(answers))]).toEqual([
    [12, 0],
    [3, 1, 2],
  ]);
  // 623 of 5000 is 12.46%, which becomes 12.5 and then 13; rounding once would give 12.
  const whole = [{ name: '', color: '', value: 5000 }];
  expect([percentOf(623, whole), percentOf(1, [{ ...whole[0]!, value: 3 }]), percentOf(0, [])]).toEqual([13, 33, 0]);
});

// Types 9 and 8 have no fixed colour and take ones that 6, 1 and 3 leave free.
it('gives each question type its own colour, rare types too', () => {
  const exerTypes = [9, 6, 1, 8, 3].map((type) => ({ type, typeName: '', num: 1 }));
  expect(new Set(byType({ answers: [], exerDiff: [], exerTypes }).map(({ color }) => color)).size).toBe(5);
});

// The second 2019 stays a separate group because only neighbours are merged.
it('groups consecutive reports by year', () => {
  const rows = [2019, 2018, 2018, 2019].map((year) => ({ begin: new Date(year, 5, 1).getTime() }));
  expect(byYear(rows).map((part) => [part.year, part.rows.length])).toEqual([
    [2019, 1],
    [2018, 2],
    [2019, 1],
  ]);
});
