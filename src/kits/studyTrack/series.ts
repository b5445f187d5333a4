import { lineDate } from '@/core/text/time';
import { day } from './periods';

/** A value to draw; null leaves a gap. */
export type PointValue = number | null;

/** The points of a line chart: what the child reached, beside the class's average. */
export interface Trend {
  labels: string[];
  own: PointValue[];
  peers: PointValue[];
}

const numberOf = (value: unknown): PointValue => (value == null || value === '' || Number.isNaN(Number(value)) ? null : Number(value));
const sum = (values: unknown[]) => values.reduce<number>((total, value) => total + (numberOf(value) ?? 0), 0);
const byDate = (a: { date: number }, b: { date: number }) => a.date - b.date;

const fewestPoints = 7;

/** Adds empty days until seven points are there: after the last one as long as they are past, else before the first. */
export function fillUp<Point extends { date: number }>(points: Point[], end: number): (Point | { date: number })[] {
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

/** One test of the child, as the platform tells it. */
export interface TestRecord {
  date: number;
  title?: string;
  /** 1 homework, 2 in-class practice, 3 class test, 4 exam, 5 course task. */
  type?: number;
  scoreRate?: number;
  scoreRateAvg?: number;
  wrongTotal?: number;
  /** Present when the child took the test. */
  answerExamID?: string | number;
  examinationRecordID?: string | number;
  score?: number;
  studentTotal?: number;
}

export interface ScoreRate extends Trend {
  /** The tests behind the points; an empty day has only its date. */
  items: TestRecord[];
  /** As the platform sent them. */
  records: TestRecord[];
  /** Over all tests: a missed one counts as 0 %, though the line leaves a gap there. */
  scoreRateAvg: number;
  wrongTotal: number;
  /** How many of the tests the child took. */
  testTime: number;
}

export function scoreRateOf(records: TestRecord[], begin: number, end: number): ScoreRate {
  const sorted = records.map((record) => ({ ...record, date: Number(record.date) })).sort(byDate);
  const items: TestRecord[] = sorted.length ? fillUp(sorted, end) : [];
  return {
    labels: (items.length ? items : emptyDays(end)).map(labelOf(begin)),
    own: items.map(({ scoreRate }) => numberOf(scoreRate)),
    peers: items.map(({ scoreRateAvg }) => numberOf(scoreRateAvg)),
    items,
    records,
    scoreRateAvg: Math.trunc(sum(records.map(({ scoreRate }) => scoreRate)) / (records.length || 1)),
    wrongTotal: sum(records.map(({ wrongTotal }) => wrongTotal)),
    testTime: records.filter(({ answerExamID }) => answerExamID).length,
  };
}

/** What the platform keeps of a day in class, by the day's start. */
export type DayRecords = Record<string, { myScore?: number; classScoreAvg?: number }>;

export function pointsByDay(record: DayRecords = {}, begin: number, end: number): Trend {
  const days = Object.entries(record).map(([date, scores]) => ({ ...scores, date: Number(date) })).sort(byDate);
  const points: typeof days = days.length ? fillUp(days, end) : [];
  return {
    labels: (points.length ? points : emptyDays(end)).map(labelOf(begin)),
    own: points.map(({ myScore }) => numberOf(myScore)),
    peers: points.map(({ classScoreAvg }) => numberOf(classScoreAvg)),
  };
}

export interface Homework {
  submitIntime: number;
  submitOvertime: number;
  unSubmit: number;
  total: number;
  /** The share handed in on time, in percent. */
  onTime: number;
}

export function homeworkOf(counts: Partial<Record<'submitIntime' | 'submitOvertime' | 'unSubmit', unknown>> = {}): Homework {
  const [submitIntime, submitOvertime, unSubmit] = [counts.submitIntime, counts.submitOvertime, counts.unSubmit].map((count) => numberOf(count) ?? 0) as [number, number, number];
  const total = submitIntime + submitOvertime + unSubmit;
  return { submitIntime, submitOvertime, unSubmit, total, onTime: Math.round((submitIntime / (total || 1)) * 100) };
}
