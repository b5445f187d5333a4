import { dataOf, listOf, maybeNumber, shape, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { setOf, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

/** `right`: 1 correct, 4 partly correct. Some replies leave it out. */
export const analysis = shape({ situation: listOf(shape({ right: maybeNumber })) });

export interface Analysis {
  marks: { right?: number }[];
  exercises: ExerciseSet;
}

/** Routes by the module of the practice. */
const routes: Record<string, string> = { [PracticeModule.checkAndFill]: 'assess/prase', [PracticeModule.unit]: 'task/prase' };

export async function getAnalysis(module: string, aeid?: ID): Promise<Analysis> {
  const reply = await pupil.request.jsonp(routes[module] ?? 'passer/prase', { aeid });
  return { marks: dataOf(analysis, reply).situation, exercises: setOf(reply.data) };
}
