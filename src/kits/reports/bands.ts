/** How well something is mastered, in percent. */
export interface Mastered {
  name: string;
  rate: number;
}

export interface Band {
  name: string;
  /** The lowest rate that belongs to it. */
  from: number;
  tone: 'green' | 'orange' | 'red';
}

/** From this rate on something counts as mastered. */
export const masteredFrom = 80;

/** From the best down; the last one takes all that is left. */
export const pointBands: Band[] = [
  { name: '掌握较好', from: masteredFrom, tone: 'green' },
  { name: '需要加强', from: 60, tone: 'orange' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

/** For kinds of questions. */
export const typeBands: Band[] = [
  { name: '已掌握', from: masteredFrom, tone: 'green' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

export const bandOf = (rate: number, bands = pointBands) => bands.find(({ from }) => rate >= from) ?? bands.at(-1)!;

/** The bands that hold any of the points, each with its own; the points keep their order. */
export const inBands = <Point extends Mastered>(points: Point[], bands = pointBands) => bands
  .map((band) => ({ ...band, points: points.filter(({ rate }) => bandOf(rate, bands) === band) }))
  .filter((band) => band.points.length);
