import type { ChapterSchedule, ChapterSummary } from './api';

const sum = <Row>(rows: Row[], read: (row: Row) => number) => rows.reduce((total, row) => total + read(row), 0);

/** Adds up the figures of all chapters of a course. */
export const courseTotals = (chapters: ChapterSummary[]) => ({
  stars: sum(chapters, ({ star }) => star),
  exercises: sum(chapters, ({ exerciseTotal }) => exerciseTotal),
  coins: sum(chapters, ({ coin }) => coin),
  finished: chapters.filter(({ finishPoint, totalPoint }) => finishPoint === totalPoint).length,
});

const starsOfPoint = 3;

/** Computes the pupil's progress in a chapter. The knowledge points are numbered consecutively across sections. */
export function readProgress({ child, star, coin, current, finishPoint }: ChapterSchedule) {
  let place = 0;
  const sections = child.map(({ child: points, ...section }) => ({
    ...section,
    points: points.map((point) => ({ ...point, number: ++place })),
    isFinished: section.star === starsOfPoint * points.length,
  }));
  const points = sections.flatMap((section) => section.points).filter(({ id }) => id !== undefined);
  const next = sections.findIndex((section) => section.points.some((point) => point.current === 1));
  return {
    sections,
    /**
     * Index of the section to continue with. It equals `sections.length` if the chapter's final
     * test is next, and is undefined if the server marks nothing as next.
     */
    next: current === 1 ? sections.length : next < 0 ? undefined : next,
    isUnitOpen: finishPoint >= place,
    stars: sum(points, (point) => point.star) + star,
    exercises: sum(points, ({ exercises }) => exercises),
    coins: sum(points, (point) => point.coin) + coin,
    finished: sections.filter(({ isFinished }) => isFinished).length,
  };
}
type ChapterProgress = ReturnType<typeof readProgress>;
export type NumberedPoint = ChapterProgress['sections'][number]['points'][number];
