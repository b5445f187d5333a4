import type { Call, Person, Reply } from './types';

type Answer = (uid: number, call: Call) => Reply;

/** A route about a pupil in the classroom: its answer begins with the uid there. */
export const classroomRoute = (answer: Answer) =>
  ({ on: 'classroom', for: 'pupil', answer: (call: Call) => answer(call.asker, call) }) as const;

/** A route of the classroom that only teachers ask: its answer begins with the teacher's uid. */
export const teacherRoute = (answer: Answer) =>
  ({ on: 'classroom', for: 'teacher', answer: (call: Call) => answer(call.asker, call) }) as const;

/** A route of the classroom for pupils and teachers alike. */
export const schoolRoute = (answer: Answer) =>
  ({ on: 'classroom' as const, for: ['pupil', 'teacher'] as Person[], answer: (call: Call) => answer(call.asker, call) });
