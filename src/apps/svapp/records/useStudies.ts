import type { ID } from '@/core/requests';
import { usePointPractice } from '@/features/academy/strengthening/practisePoint';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { getExercises } from '../points/api';
import { useStage } from '../points/useStage';

/** Returns a function that resumes an unfinished practice or starts a recommended one. Call `useStudies` in a screen's setup. */
export function useStudies() {
  const strengthen = usePointPractice();
  const { start } = useStage();

  return ({ type, value }: { type: number; value?: ID }) => {
    if (value === undefined) return undefined;
    if (type === Number(PracticeModule.examPoint)) return strengthen(value);
    return type === Number(PracticeModule.checkAndFill) ? start(getExercises({ tagID: value })) : undefined;
  };
}
