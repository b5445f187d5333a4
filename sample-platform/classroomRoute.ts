import type { Call, Reply } from './types';

/** A route about a pupil in the classroom: its answer begins with the uid there. */
export const classroomRoute = (answer: (uid: number, call: Call) => Reply) =>
  ({ on: 'classroom', for: 'pupil', answer: (call: Call) => answer(call.asker, call) }) as const;
