import type { Dialect } from './dialect';

export const svapp: Dialect = {
};
