import type { Call, Person, Reply, Route } from './types';

/** A route of the classroom for these people: its answer begins with who asks, by the uid there. */
const routeFor = (people: Person[]) => (answer: (uid: number, call: Call) => Reply): Route =>
  ({ on: 'classroom', for: people, answer: (call) => answer(call.asker, call) });

/** A route about a pupil, whom a parent may ask for, too. */
export const classroomRoute = routeFor(['pupil']);

/** A route that only teachers ask. */
export const teacherRoute = routeFor(['teacher']);

export const schoolRoute = routeFor(['pupil', 'teacher']);
