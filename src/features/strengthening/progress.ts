import type { PointArea, StrengthenPoint } from './api';

/** How far a pupil has come in an area. */
export function progressOf({ childNode }: PointArea, isFinished: (point: StrengthenPoint) => boolean) {
  const points = childNode.flatMap((group) => group.childNode);
  return { total: points.length, finished: points.filter(isFinished).length, begun: points.filter(({ status }) => status > 0).length };
}
