import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { dateStyle, formatDate, durationText, lineDate, momentText, playTime, weekdayName } from './time';

// Fix the clock at a Wednesday, because the tests expect weekday names.
beforeEach(() => vi.useFakeTimers({ now: new Date(2024, 4, 15, 10, 0) }));
afterEach(() => vi.useRealTimers());

it.each([
  ['2024-01-05 09:07:03', 'yyyy-MM-dd hh:mm', '2024-01-05 09:07'],
  ['2024-01-05 21:05:00', 'yy年M月d日 h时', '24年1月5日 21时'],
  [new Date(2024, 10, 5, 0, 0, 0, 7), 'yyyyMMdd第q季度S', '20241105第4季度7'],
])('formatDate %s %s', (date, pattern, text) => expect(formatDate(date, pattern)).toBe(text));

it.each([
  ['2024-05-15 00:05:00', '00:05'],
  ['2024-05-14 04:00:00', '昨天'],
  ['2024-05-14 23:00:00', '昨天'],
  ['2024-05-13 20:00:00', '星期一'],
  ['2024-05-08 10:00:00', '星期三'],
  ['2024-05-07 10:00:00', '5月7日'],
  ['2024-05-21 09:00:00', '5月21日'],
  ['2024-05-15 23:00:00', '23:00'],
  [undefined, ''],
])('dateStyle %s', (date, text) => expect(dateStyle(date)).toBe(text));

it('names weekdays', () => {
  expect([weekdayName('2024-05-12'), weekdayName('2024-05-14', '周'), weekdayName('soon')]).toEqual([
    '星期日',
    '周二',
    'unknown',
  ]);
});

it('lineDate shows the time of day if the range starts today', () => {
  const date = '2024-05-16 08:30:00';
  expect([lineDate(date, '2023-05-15'), lineDate(date, '2024-05-09')]).toEqual(['08:30', '05/16']);
});

it('formats dates with momentText', () => {
  expect([
    momentText('2024-01-05 09:07:03'),
    momentText('2024-05-15', 'day'),
    momentText('2023-12-31 23:59:00'),
  ]).toEqual(['1月5日 09:07', '5月15日', '2023年12月31日 23:59']);
});

it('formats durations', () => {
  expect([0, 20.9, 300, 312, 3600, 5425].map(durationText)).toEqual([
    '0分钟',
    '20秒',
    '5分钟',
    '5分12秒',
    '1小时',
    '1小时30分钟',
  ]);
  expect([playTime(59.9), playTime(65), playTime(61, 2), playTime(6000, 2)]).toEqual([
    '0:59',
    '1:05',
    '01:01',
    '100:00',
  ]);
});
