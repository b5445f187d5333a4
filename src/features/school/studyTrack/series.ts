import { lineDate } from '@/core/text/time';
import type { DayRecords, HomeworkCounts, TestRecord } from './api';
import { day } from './periods';

/** A value to draw; null leaves a gap. */
type PointValue = number | null;

/** The points of a line chart: what the child reached, beside the class's average. */
export interface Trend {
  labels: string[];
  own: PointValue[];
  peers: PointValue[];
}

const gap = (value?: number): PointValue => value ?? null;
const sum = (values: (number | undefined)[]) => values.reduce<number>((total, value) => total + (value ?? 0), 0);
const byDate = (a: { date: number }, b: { date: number }) => a.date - b.date;

const fewestPoints = 7;

/** Adds empty days until seven points are there: after the last one as long as they are past, else before the first. */
function fillUp<Point extends { date: number }>(points: Point[], end: number): (Point | { date: number })[] {
  const filled: (Point | { date: number })[] = [...points];
  while (filled.length < fewestPoints) {
    const next = filled.at(-1)!.date + day;
    if (next < end) filled.push({ date: next });
    else filled.unshift({ date: filled[0]!.date - day });
  }
  return filled;
}

/** The seven days before a moment: the time axis of a chart without points. */
const emptyDays = (end: number) => Array.from({ length: fewestPoints }, (_, index) => ({ date: end - (fewestPoints - index) * day }));

/** Times of day where the period starts today; what lies before the period is always a date. */
const labelOf = (begin: number) => ({ date }: { date: number }) => lineDate(date, date < begin ? date : begin);

/** A day without a test has only its date. */
type DrawnTest = Partial<TestRecord> & { date: number };

export interface ScoreRate extends Trend {
  /** The tests behind the points. */
  items: DrawnTest[];
  /** As the platform sent them. */
  records: TestRecord[];
  /** Over all tests: a missed one counts as 0 %, though the line leaves a gap there. */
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
  const days = Object.entries(record).map(([date, scores]) => ({ ...scores, date: Number(date) })).sort(byDate);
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
