import { useScreenNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import { openPractice } from '@/features/academy/practice/openPractice';
import { startRun } from './api';
import { strengtheningOptions } from './options';

/** Returns a function that starts or resumes the practice of an exam point. Call this composable during a screen's setup. */
export function usePointPractice() {
  const { isHere } = useScreenNavigation();
  return async (scheduleID?: ID, how?: GoOptions) => {
    try {
      const exercises = await usePrompt().loading.toOpen(startRun(scheduleID));
      if (isHere()) await openPractice(strengtheningOptions.chosen.module, exercises, how);
    } catch (error) {
      showFailure(error);
    }
  };
}
