import { link, useNavigation, type Link } from '@/core/navigation';
import type { LiveCourseOptions } from '@/features/academy/liveCourse/options';
import { courseWork } from '@/features/academy/liveCourse/work/courseWork';
import { paperOf } from '@/features/academy/liveCourse/work/paperOf';
import { refreshPurchase } from '@/features/money/courseOffer/refreshPurchase';
import { showTab } from '../home/showTab';

export const ownLive: LiveCourseOptions = {
  weekdayWord: '周',
  refreshPurchase,
  openPaper: (paper) => void useNavigation().open(paperOf(paper)),
  page: (): Link => link('main.live'),
  leaveCalendar: () => showTab('me'),
  work: courseWork,
};
