import type { PointArea, StrengthenPoint } from './api';

const pointsOf = ({ childNode }: PointArea) =>
  childNode.flatMap(({ isForeign, childNode: points }) => (isForeign ? [] : points));

/** Counts the exam points of a subject area: all of them, the finished ones and the begun ones. */
export function progressOf(area: PointArea, isFinished: (point: StrengthenPoint) => boolean) {
  const points = pointsOf(area);
  return {
    total: points.length,
    finished: points.filter(isFinished).length,
    begun: points.filter(({ status }) => status > 0).length,
  };
}

/** Converts a rate in percent to 0–5 stars, in steps of half a star. */
export const starsOf = (rate = 0) => Math.round(rate / 10) / 2;

/** Returns the star rating for the mean score rate of an area's exam points; undefined if the area has none. */
export function areaStars(area: PointArea) {
  const points = pointsOf(area);
  const sum = points.reduce((total, { lastScoreRate = 0 }) => total + lastScoreRate, 0);
  return points.length ? starsOf(sum / points.length) : undefined;
}
