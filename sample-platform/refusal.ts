import type { Response } from 'express';

/** Header with the reason why no route matches a request. A journey fails if any response has it. */
export const refusalHeader = 'x-refused';

export function markRefused(response: Response, msg: string) {
  response.set(refusalHeader, encodeURIComponent(msg));
  return msg;
}
