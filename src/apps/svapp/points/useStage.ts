import { useNavigation, useWayOn, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import type { ReplyEnvelope } from '@/core/requests/types';
import { practise } from '@/features/academy/practice/practise';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { getExercises } from './api';


/** For a screen's set-up: ways into the stages of a point. */
export function useStage() {
  const { isHere } = useWayOn();

  /** Opens the exercises that a reply hands out. */
  async function start(exercises: Promise<ReplyEnvelope>, how?: GoOptions) {
    try {
      const { data } = await usePrompt().loading.during(exercises);
      if (isHere()) await practise(PracticeModule.checkAndFill, data, how);
    } catch (error) {
      showFailure(error);
    }
  }

  const openReport = (aeid?: ID, how?: GoOptions) => useNavigation().go('main.selfDiagReport', { aeid }, how);

  /** What comes after a stage: its report where it is finished already. */
  const goOn = ({ nextFinish, nextAeid, tagID }: { nextFinish: boolean; nextAeid?: ID; tagID: ID }, how?: GoOptions, exercises = getExercises) =>
    (nextFinish ? openReport(nextAeid, how) : start(exercises({ tagID }), how));

  return { start, openReport, goOn };
}
