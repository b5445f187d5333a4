import { PenLine } from '@lucide/vue';
import { ref } from 'vue';
import { useNavigation } from '@/core/navigation';
import { getProgress, isGraded, type Pile } from './api';

/**
 * Returns the row of a class's result that opens the grading. While answers are unscored, it says that
 * the result is incomplete. Call `count` whenever the result is loaded.
 */
export function useGradingRow({ assignmentItemID, ...ids }: Pile) {
  const left = ref(0);
  return {
    title: '批改主观题',
    icon: PenLine,
    get text() {
      return left.value ? `${left.value}道题未批完，得分还不完整` : undefined;
    },
    open: () => useNavigation().go('main.teaHomeworkGrade', { ...ids, itemId: assignmentItemID }),
    async count(isCurrent: () => boolean) {
      const exercises = await getProgress({ ...ids, assignmentItemID }).catch(() => undefined);
      if (exercises && isCurrent()) left.value = exercises.filter((one) => !isGraded(one)).length;
    },
  };
}
