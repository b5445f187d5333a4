import type { Response } from 'express';

/** Response header that says why the sample platform has no route for a request. A journey fails if any response has this header. */
export const refusalHeader = 'x-refused';

export function markRefused(response: Response, msg: string) {
  response.set(refusalHeader, encodeURIComponent(msg));
  return msg;
}
