import type { Response } from 'express';

/** Marks the answer to a call that no route fits, and says why: journeys fail by it. */
export const refusalHeader = 'x-refused';

export function markRefused(response: Response, msg: string) {
  response.set(refusalHeader, encodeURIComponent(msg));
  return msg;
}
