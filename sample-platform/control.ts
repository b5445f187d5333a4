import express from 'express';

/** Overrides how the next requests to a route end: delayed, never answered or with an error. */
export interface Disturbance {
  /** The full route name, or "*" for all routes. */
  route: string;
  /** The number of requests to affect. Unlimited if absent. */
  times?: number;
  /** Milliseconds to wait before replying. */
  delay?: number;
  never?: boolean;
  httpStatus?: number;
  reply?: { status: number; msg?: string; [field: string]: unknown };
}

/** Creates the control routes with which tests and developers make the platform misbehave; see docs/testing.md. */
export function createControl(reset: () => void, push: (event: string, message: unknown) => void) {
  let disturbances: Disturbance[] = [];
  const router = express.Router();
  router.use(express.json());

  router.post('/disturb', ({ body }, response) => {
    disturbances.push(body);
    response.json({});
  });

  router.post('/reset', (_request, response) => {
    disturbances = [];
    reset();
    response.json({});
  });

  router.post('/push', ({ body }, response) => {
    push(body.event ?? 'msg', body.message);
    response.json({});
  });

  function disturbanceOf(route: string) {
    const found = disturbances.find((one) => (one.route === route || one.route === '*') && one.times !== 0);
    if (found?.times) found.times--;
    return found;
  }

  return { router, disturbanceOf };
}
