import type { Dialect } from './dialect';

export const pluvo: Dialect = {
};
