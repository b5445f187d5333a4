import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { reviewable, undone, type WrongQuestion } from '@/features/school/wrongBook/wrongQuestion';

/** Opens the answer review of a similar question that the pupil has practised. `position` is its index in `reviewable`. */
export const openSimilar = (record: WrongQuestion, position: number) =>
  useNavigation().go('main.testDetail', {
    view: 'wq',
    index: position,
    exerciseIds: reviewable(record)
      .map(({ id }) => id)
      .join(','),
    aqids: reviewable(record)
      .map(({ aqid }) => aqid ?? '')
      .join(','),
  });

/** Opens the similar questions that are still to be practised. `aeid` is the answered paper that the wrong question was opened from. */
export function practiseSimilar(record: WrongQuestion, wrongID: ID, aeid = record.aeid) {
  const ids = undone(record).map(({ id }) => id);
  if (!ids.length) return usePrompt().alert({ title: '类似题练习', body: '这道题暂时没有类似题可以练习。' });
  return useNavigation().go('main.stuWQDo', { ids: ids.join(','), aeid, wrongID });
}
