import { lineDate } from '@/core/text/time';
import type { DayRecords, HomeworkCounts, TestRecord } from './api';
import { studyTrackOptions } from './options';
import { day } from './periods';

/** Value of a chart point; null leaves a gap in the line. */
type PointValue = number | null;

/** Data of a line chart: the pupil's values and the class averages. */
export interface Trend {
  labels: string[];
  own: PointValue[];
  peers: PointValue[];
}

const gap = (value?: number): PointValue => value ?? null;
const sum = (values: (number | undefined)[]) => values.reduce<number>((total, value) => total + (value ?? 0), 0);
const byDate = (a: { date: number }, b: { date: number }) => a.date - b.date;

const fewestPoints = 7;

/**
 * Pads the chart to seven points by adding empty days. It appends days until it reaches `end`, then prepends days.
 * The brief version shows only the days that have data.
 */
function fillUp<Point extends { date: number }>(points: Point[], end: number): (Point | { date: number })[] {
  if (studyTrackOptions.chosen.isBrief) return points;
  const filled: (Point | { date: number })[] = [...points];
  while (filled.length < fewestPoints) {
    const next = filled.at(-1)!.date + day;
    if (next < end) filled.push({ date: next });
    else filled.unshift({ date: filled[0]!.date - day });
  }
  return filled;
}

/** Returns the seven days before `end`, as the time axis of an empty chart. */
const emptyDays = (end: number) =>
  Array.from({ length: fewestPoints }, (_, index) => ({ date: end - (fewestPoints - index) * day }));

/**
 * Returns a function that gives a chart point its axis label: the time of day if the period starts
 * today, otherwise the date. Padding days before the period always get the date.
 */
const labelOf =
  (begin: number) =>
  ({ date }: { date: number }) =>
    lineDate(date, date < begin ? date : begin);

/** A point of the chart: a test, or a padding day that has only a date. */
type DrawnTest = Partial<TestRecord> & { date: number };

export interface ScoreRate extends Trend {
  /** The test or padding day of each chart point. */
  items: DrawnTest[];
  /** The tests as the platform sent them. */
  records: TestRecord[];
  /** The pupil's average score rate over all tests, in percent. A missed test counts as 0 %, although the chart shows a gap for it. */
  scoreRateAvg: number;
  wrongTotal: number;
  /** How many of the tests the child took. */
  testTime: number;
}

export function scoreRateOf(records: TestRecord[], begin: number, end: number): ScoreRate {
  const sorted = [...records].sort(byDate);
  const items: DrawnTest[] = sorted.length ? fillUp(sorted, end) : [];
  return {
    labels: (items.length ? items : emptyDays(end)).map(labelOf(begin)),
    own: items.map(({ scoreRate }) => gap(scoreRate)),
    peers: items.map(({ scoreRateAvg }) => gap(scoreRateAvg)),
    items,
    records,
    scoreRateAvg: Math.trunc(sum(records.map(({ scoreRate }) => scoreRate)) / (records.length || 1)),
    wrongTotal: sum(records.map(({ wrongTotal }) => wrongTotal)),
    testTime: records.filter(({ answerExamID }) => answerExamID).length,
  };
}

export function pointsByDay(record: DayRecords = {}, begin: number, end: number): Trend {
  const days = Object.entries(record)
    .map(([date, scores]) => ({ ...scores, date: Number(date) }))
    .sort(byDate);
  const points: typeof days = days.length ? fillUp(days, end) : [];
  return {
    labels: (points.length ? points : emptyDays(end)).map(labelOf(begin)),
    own: points.map(({ myScore }) => gap(myScore)),
    peers: points.map(({ classScoreAvg }) => gap(classScoreAvg)),
  };
}

export interface Homework extends HomeworkCounts {
  total: number;
  /** The share handed in on time, in percent. */
  onTime: number;
}

export function homeworkOf(counts: HomeworkCounts): Homework {
  const total = counts.submitIntime + counts.submitOvertime + counts.unSubmit;
  return { ...counts, total, onTime: Math.round((counts.submitIntime / (total || 1)) * 100) };
}
