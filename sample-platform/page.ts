import type { Call } from './types';

/** Returns the slice of a list that a request selects with `start` and `len`. */
export const page = <T>(list: T[], { start = 0, len = list.length }: Call['params']) =>
  list.slice(Number(start), Number(start) + Number(len));
