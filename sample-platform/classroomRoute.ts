import type { Call, Person, Reply, Route } from './types';

/** Creates classroom routes for these roles. The handler's first argument is the caller's classroom uid. */
const routeFor = (people: Person[]) => (answer: (uid: number, call: Call) => Reply): Route =>
  ({ on: 'classroom', for: people, answer: (call) => answer(call.asker, call) });

/** A classroom route for a pupil, or for a parent acting for the pupil. */
export const classroomRoute = routeFor(['pupil']);

/** A classroom route for teachers only. */
export const teacherRoute = routeFor(['teacher']);

export const schoolRoute = routeFor(['pupil', 'teacher']);
