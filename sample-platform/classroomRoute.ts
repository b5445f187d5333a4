import type { Call, Reply } from './types';

/** A route about the child whose classroom session asks: its answer begins with that child's uid. */
export const classroomRoute = (answer: (uid: number, call: Call) => Reply) =>
  ({ for: 'classroom', answer: (call: Call) => answer(call.session!.uid!, call) }) as const;
