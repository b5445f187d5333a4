import express from 'express';

/** How the next calls of a route are to end, in place of its own answer. */
export interface Disturbance {
  /** The whole route, or "*" for every one. */
  route: string;
  /** How many calls it holds for; all, when absent. */
  times?: number;
  /** Milliseconds before the answer. */
  delay?: number;
  never?: boolean;
  httpStatus?: number;
  reply?: { status: number; msg?: string; [field: string]: unknown };
}

/** Lets tests, and curious people, tell the platform to misbehave: see docs/testing.md. */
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
