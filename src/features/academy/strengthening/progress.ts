import type { PointArea, StrengthenPoint } from './api';

/** How far a pupil has come in an area. */
export function progressOf({ childNode }: PointArea, isFinished: (point: StrengthenPoint) => boolean) {
  const points = childNode.flatMap((group) => group.childNode);
  return { total: points.length, finished: points.filter(isFinished).length, begun: points.filter(({ status }) => status > 0).length };
}

/** Zero to five stars in halves for a rate in percent. */
export const starsOf = (rate = 0) => Math.round(rate / 10) / 2;

/** An area has the mean of its points; one without points has no stars. */
export function areaStars({ childNode }: PointArea) {
  const points = childNode.flatMap((group) => group.childNode);
  const sum = points.reduce((total, { lastScoreRate = 0 }) => total + lastScoreRate, 0);
  return points.length ? starsOf(sum / points.length) : undefined;
}
