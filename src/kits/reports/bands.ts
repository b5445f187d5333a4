/** A topic with its mastery rate, in percent. */
export interface RatedPoint {
  name: string;
  rate: number;
}

export interface Band {
  name: string;
  /** The lowest mastery rate in this band, in percent. */
  from: number;
  tone: 'green' | 'orange' | 'red';
}

/** The lowest rate that counts as mastered, in percent. */
export const masteredFrom = 80;

/** The mastery levels ("bands") for knowledge points, from best to worst. */
export const pointBands: Band[] = [
  { name: '掌握较好', from: masteredFrom, tone: 'green' },
  { name: '需要加强', from: 60, tone: 'orange' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

/** The mastery levels for question types: only mastered or not. */
export const masteredOrNot: Band[] = [
  { name: '已掌握', from: masteredFrom, tone: 'green' },
  { name: '未掌握', from: -Infinity, tone: 'red' },
];

export const bandOf = (rate: number, bands = pointBands) => bands.find(({ from }) => rate >= from) ?? bands.at(-1)!;

/** Groups knowledge points by mastery level, omitting empty levels. The knowledge points keep their order. */
export const inBands = <Point extends RatedPoint>(points: Point[], bands = pointBands) =>
  bands
    .map((band) => ({ ...band, points: points.filter(({ rate }) => bandOf(rate, bands) === band) }))
    .filter((band) => band.points.length);
