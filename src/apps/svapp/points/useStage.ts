import { useNavigation, useScreenNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import type { ReplyEnvelope } from '@/core/requests/types';
import { openPractice } from '@/features/academy/practice/openPractice';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { getExercises } from './api';

/**
 * Returns functions that open the exercises or the report of a knowledge point's stage
 * (diagnosis, treatment or final check). Call this in a screen's setup.
 */
export function useStage() {
  const { isHere } = useScreenNavigation();

  /** Waits for the request and opens the exercises in its reply. */
  async function start(exercises: Promise<ReplyEnvelope>, how?: GoOptions) {
    try {
      const { data } = await usePrompt().loading.toOpen(exercises);
      if (isHere()) await openPractice(PracticeModule.checkAndFill, data, how);
    } catch (error) {
      showFailure(error);
    }
  }

  const openReport = (aeid?: ID, how?: GoOptions) => useNavigation().go('main.selfDiagReport', { aeid }, how);

  /** Starts the next stage, or opens its report if it is already finished. */
  const goOn = (
    { nextFinish, nextAeid, tagID }: { nextFinish: boolean; nextAeid?: ID; tagID: ID },
    how?: GoOptions,
    exercises = getExercises,
  ) => (nextFinish ? openReport(nextAeid, how) : start(exercises({ tagID }), how));

  return { start, openReport, goOn };
}
