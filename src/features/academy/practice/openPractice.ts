import { useNavigation, type GoOptions } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { readExerciseSet, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { findFirstEid } from '@/kits/questions/practice/findFirstEid';

/**
 * Opens the practice screen with the exercises in `data`, taken from a server reply. Starts at `index`, or by default at the
 * first unanswered exercise. When calling this from a report screen, pass `{ replace: true }`, so that going back skips the
 * report.
 */
export function openPractice(module: number, data: unknown, { index, ...how }: GoOptions & { index?: number } = {}) {
  const set = readExerciseSet(data);
  return useNavigation().go(
    'main.exercises',
    { data: JSON.stringify(set), index: index ?? findFirstEid(set.situation) ?? 0, module },
    how,
  );
}

/** Opens the exercises of a finished practice run, with the pupil's answers. */
export function openExercises(module: number, data: unknown, { index = 0, type }: { index?: number; type?: ID } = {}) {
  const set: ExerciseSet = readExerciseSet(data);
  return useNavigation().go('main.reviewExer', {
    data: JSON.stringify(set),
    index,
    module,
    type,
    len: set.situation.length,
  });
}
