import type { Call, Person, Reply, Route } from './types';

/**
 * Returns a function that creates classroom routes open to these roles. A route's
 * handler gets the caller's classroom uid as its first argument.
 */
const routeFor =
  (people: Person[]) =>
  (answer: (uid: number, call: Call) => Reply): Route => ({
    on: 'classroom',
    for: people,
    answer: (call) => answer(call.asker, call),
  });

/** A classroom route for a pupil, or for a parent acting for the pupil. */
export const classroomRoute = routeFor(['pupil']);

/** A classroom route for teachers only. */
export const teacherRoute = routeFor(['teacher']);

export const schoolRoute = routeFor(['pupil', 'teacher']);
