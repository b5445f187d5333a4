import { useAppState } from '@/core/launcher/appState';
import { link, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import type { LiveCourseOptions } from '@/features/academy/liveCourse/options';
import { courseWork } from '@/features/academy/liveCourse/work/courseWork';
import { paperOf } from '@/features/academy/liveCourse/work/paperOf';

/** What other apps of the maker do for a pupil who is signed in here. */

export const openPluvo = ({ state, params }: Link = { state: 'main.home', params: {} }) =>
  useAppState().goPluvo(state, { ...params, ssk: useUser().user.ssk });

export const openZor = () => useAppState().goZor('tab.main', { ssk: useUser().user.ssk });

/** The live course is learnt here, and its papers are answered in Pluvo. */
export const liveWithPluvo: LiveCourseOptions = {
  weekdayWord: '周',
  openPaper: (paper) => openPluvo(paperOf(paper)),
  page: (): Link => link('main.live'),
  work: courseWork,
};
