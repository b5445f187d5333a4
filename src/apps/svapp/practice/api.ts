import { dataOf, listOf, maybeNumber, shape, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { readExerciseSet, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

/** The result of each exercise in a practice. `right` is 1 for correct and 4 for partly correct. Some replies leave it out. */
export const analysis = shape({ situation: listOf(shape({ right: maybeNumber })) });

export interface Analysis {
  marks: { right?: number }[];
  exercises: ExerciseSet;
}

/** The route that loads a practice's results, by `PracticeModule`. Other modules use `passer/prase`. */
const routes: Record<string, string> = {
  [PracticeModule.checkAndFill]: 'assess/prase',
  [PracticeModule.unit]: 'task/prase',
};

export async function getAnalysis(module: string, aeid?: ID): Promise<Analysis> {
  const reply = await pupil.request.jsonp(routes[module] ?? 'passer/prase', { aeid });
  return { marks: dataOf(analysis, reply).situation, exercises: readExerciseSet(reply.data) };
}
