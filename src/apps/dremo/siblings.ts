import { useAppState } from '@/core/launcher/appState';
import { link, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import type { LiveCourseOptions } from '@/features/academy/liveCourse/options';
import { courseWork } from '@/features/academy/liveCourse/work/courseWork';
import { paperOf } from '@/features/academy/liveCourse/work/paperOf';
import { refreshPurchase } from '@/features/money/courseOffer/refreshPurchase';

/** Opens a Pluvo screen with the pupil's current session. */
export const openPluvo = ({ state, params }: Link = { state: 'main.home', params: {} }) =>
  useAppState().goPluvo(state, { ...params, ssk: useUser().user.ssk });

export const openZor = () => useAppState().goZor('tab.main', { ssk: useUser().user.ssk });

/** Live course options: the lessons run in Dremo, and their papers open in Pluvo. */
export const liveWithPluvo: LiveCourseOptions = {
  weekdayWord: '周',
  refreshPurchase,
  openPaper: (task) => openPluvo(paperOf(task)),
  page: (): Link => link('main.live'),
  work: courseWork,
};
