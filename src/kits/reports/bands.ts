/** A topic with its mastery rate, in percent. */
export interface Mastered {
  name: string;
  rate: number;
}

export interface Band {
  name: string;
  /** The lowest rate in this band. */
  from: number;
  tone: 'green' | 'orange' | 'red';
}

/** The lowest rate that counts as mastered. */
export const masteredFrom = 80;

/** Bands for knowledge points, from best to worst. The last one catches all remaining rates. */
export const pointBands: Band[] = [
  { name: '掌握较好', from: masteredFrom, tone: 'green' },
  { name: '需要加强', from: 60, tone: 'orange' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

/** Bands for question types. */
export const typeBands: Band[] = [
  { name: '已掌握', from: masteredFrom, tone: 'green' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

export const bandOf = (rate: number, bands = pointBands) => bands.find(({ from }) => rate >= from) ?? bands.at(-1)!;

/** Groups points into bands, omitting empty bands. The points keep their order. */
export const inBands = <Point extends Mastered>(points: Point[], bands = pointBands) => bands
  .map((band) => ({ ...band, points: points.filter(({ rate }) => bandOf(rate, bands) === band) }))
  .filter((band) => band.points.length);
