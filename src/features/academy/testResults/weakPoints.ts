import { bandOf, pointBands } from '@/kits/reports/bands';
import type { TestPoint } from './api';

/** Returns the knowledge points in the lowest mastery band, "未掌握" (not mastered). */
export const weakPoints = (points: TestPoint[]) => points.filter(({ rate }) => bandOf(rate) === pointBands.at(-1));
