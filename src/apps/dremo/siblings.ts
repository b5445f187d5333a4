import { useAppState } from '@/core/launcher/appState';
import { link, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { sameId, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { getTasks, type TaskRecord } from '@/features/academy/liveCourse/api';
import type { LiveCourseOptions } from '@/features/academy/liveCourse/options';
import { courseWork } from '@/features/academy/liveCourse/work/courseWork';
import { paperOf } from '@/features/academy/liveCourse/work/paperOf';
import { refreshPurchase } from '@/features/money/courseOffer/refreshPurchase';

/** Opens a Pluvo screen with the pupil's current session. */
export const openPluvo = ({ state, params }: Link = { state: 'main.home', params: {} }) =>
  useAppState().goPluvo(state, { ...params, ssk: useUser().user.ssk });

export const openZor = () => useAppState().goZor('tab.main', { ssk: useUser().user.ssk });

/**
 * Opens a live-course paper in Pluvo. Dremo isn't told when Pluvo closes, so unless the paper is known to be finished, load its
 * task first: an answer sheet that opens again after the hand-in would replace the result.
 */
async function openPaper(task: TaskRecord) {
  if (task.status !== 1 || task.needToSelf) {
    const sections = (await usePrompt().loading.toOpen(getTasks())).flatMap(({ children }) => children);
    const tasks = sections.flatMap((section) => section.tasks.flatMap(({ records }) => records));
    const present = tasks.find(({ id }) => sameId(id, task.id));
    if (!present) return usePrompt().showTip('没有找到试卷');
    Object.assign(task, present);
  }
  openPluvo(paperOf(task));
}

/** Live course options: the lessons run in Dremo, and their papers open in Pluvo. */
export const liveWithPluvo: LiveCourseOptions = {
  weekdayWord: '周',
  refreshPurchase,
  openPaper: (task) => void openPaper(task).catch(showFailure),
  page: (): Link => link('main.live'),
  work: courseWork,
};
