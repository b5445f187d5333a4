import { bandOf, pointBands } from '@/kits/reports/bands';
import type { TestPoint } from './api';

/** The knowledge points that are not mastered. */
export const weakPoints = (points: TestPoint[]) => points.filter(({ rate }) => bandOf(rate) === pointBands.at(-1));
