import type { Dialect } from './dialect';

export const zor: Dialect = {
};
