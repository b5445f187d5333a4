import type { PointArea, StrengthenPoint } from './api';

/** Counts an area's points: in total, finished and begun. */
export function progressOf({ childNode }: PointArea, isFinished: (point: StrengthenPoint) => boolean) {
  const points = childNode.flatMap((group) => group.childNode);
  return { total: points.length, finished: points.filter(isFinished).length, begun: points.filter(({ status }) => status > 0).length };
}

/** Converts a rate in percent to 0–5 stars, in steps of half a star. */
export const starsOf = (rate = 0) => Math.round(rate / 10) / 2;

/** Returns the stars for the mean rate of an area's points; undefined if it has no points. */
export function areaStars({ childNode }: PointArea) {
  const points = childNode.flatMap((group) => group.childNode);
  const sum = points.reduce((total, { lastScoreRate = 0 }) => total + lastScoreRate, 0);
  return points.length ? starsOf(sum / points.length) : undefined;
}
