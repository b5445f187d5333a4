import type { Dialect } from './dialect';

export const marevo: Dialect = {
};
