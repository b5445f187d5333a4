import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { homeworkCounts, testRecords } from './api';
import { endOfTests, periodList } from './periods';
import { homeworkOf, pointsByDay, scoreRateOf } from './series';
import { describeDay, describeTest } from './texts';

const at = (text: string) => new Date(`2026-05-${text}`).getTime();
const now = at('20T15:00');
const [today, yesterday, week] = periodList({ now });

beforeEach(() => void vi.useFakeTimers({ now }));
afterEach(() => void vi.useRealTimers());

it('starts each period at midnight, and ends the range for tests now, except for yesterday', () => {
  expect(periodList({ now, withMonths: true }).map(({ date }) => (at('20T00:00') - date) / 86_400_000)).toEqual([
    0, 1, 7, 14, 30, 60, 180,
  ]);
  expect([today!, yesterday!, week!].map((period) => endOfTests(period, now))).toEqual([now, at('20T00:00'), now]);
});

const test = (text: string, more = {}) =>
  testRecords({ records: [{ date: at(text), title: text, scoreRate: 80, scoreRateAvg: 70, ...more }] }).records[0]!;

it.each([
  [
    'tests on three past days',
    week!,
    ['18T09:00', '16T09:00', '17T09:00'],
    ['05/14', '05/15', '05/16', '05/17', '05/18', '05/19', '05/20'],
    2,
  ],
  ['a test this afternoon', week!, ['20T14:00'], ['05/14', '05/15', '05/16', '05/17', '05/18', '05/19', '05/20'], 6],
  [
    'tests of today only',
    today!,
    ['20T09:00', '20T10:30'],
    ['05/15', '05/16', '05/17', '05/18', '05/19', '09:00', '10:30'],
    5,
  ],
  ['no tests', week!, [], ['05/13', '05/14', '05/15', '05/16', '05/17', '05/18', '05/19'], -1],
])('pads the chart to seven points for %s', (_, { date }, tests, labels, firstReal) => {
  const track = scoreRateOf(
    tests.map((text) => test(text)),
    date,
    now,
  );
  expect(track.labels).toEqual(labels);
  expect(track.own.findIndex((value) => value !== null)).toBe(firstReal);
  expect(track.own.filter((value) => value !== null)).toHaveLength(tests.length);
});

it('counts a missed test in the average, but not as taken', () => {
  const records = [
    test('18T09:00', { scoreRate: '85.5', wrongTotal: '3', answerExamID: 1 }),
    test('19T09:00', { scoreRate: undefined, wrongTotal: null }),
    test('17T09:00', { scoreRate: 90, wrongTotal: 2, answerExamID: 2 }),
  ];
  expect(scoreRateOf(records, week!.date, now)).toMatchObject({ scoreRateAvg: 58, wrongTotal: 5, testTime: 2 });
  expect(scoreRateOf([], week!.date, now)).toMatchObject({ scoreRateAvg: 0, wrongTotal: 0, testTime: 0 });
  expect(homeworkOf(homeworkCounts({ submitIntime: 3, submitOvertime: '1' }))).toEqual({
    submitIntime: 3,
    submitOvertime: 1,
    unSubmit: 0,
    total: 4,
    onTime: 75,
  });
  expect(homeworkOf(homeworkCounts(null))).toMatchObject({ total: 0, onTime: 0 });
});

it('returns tooltip lines for a chart point with data, but none for a padding day', () => {
  const track = scoreRateOf([test('20T09:00', { title: '月考', type: 9, scoreRate: 84.9 })], today!.date, now);
  expect(track.labels.map((_label, index) => describeTest(track, index, '小明').join())).toEqual([
    ...Array(6).fill(''),
    '月考,小明的得分率：84%,班级平均得分率：70%,来源类型：未知,时间：09:00',
  ]);
  const days = pointsByDay(
    { [at('19T00:00')]: { myScore: 0 }, [at('20T00:00')]: { classScoreAvg: 4.5 } },
    week!.date,
    now,
  );
  expect(days.labels.map((_label, index) => describeDay(days, index, '小明').join()).slice(4)).toEqual([
    '',
    '05/19,小明的积分：0,班级平均积分：暂无',
    '05/20,小明的积分：暂无,班级平均积分：4.5',
  ]);
});
