import type { Call } from './types';

/** The part of a list that a call asks for. */
export const page = <T>(list: T[], { start = 0, len = list.length }: Call['params']) => list.slice(Number(start), Number(start) + Number(len));
