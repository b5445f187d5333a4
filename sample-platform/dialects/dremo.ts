import type { Dialect } from './dialect';

export const dremo: Dialect = {
};
