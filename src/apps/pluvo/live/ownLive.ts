import { link, useNavigation, type Link } from '@/core/navigation';
import type { LiveCourseOptions } from '@/features/liveCourse/options';
import { courseWork } from '@/features/liveCourse/work/courseWork';
import { showTab } from '../home/showTab';

const sceneID = 136;

/** Pupils answer the course's papers, score them, and read their reports. */
const openPaper: LiveCourseOptions['openPaper'] = ({ isDone, needsScores, examID, answerExamID, taskRecordID }) => {
  const { go } = useNavigation();
  if (!isDone) return void go('main.do', { examID, taskRecordID, sceneID });
  if (needsScores) return void go('main.stuTestSelf', { aeid: answerExamID, sceneID, taskRecordID, view: 'noself' });
  return void go('main.scanReport', { answerExamID, taskRecordID });
};

export const ownLive: LiveCourseOptions = {
  weekdayWord: '周',
  openPaper,
  page: (): Link => link('main.live'),
  leaveCalendar: () => showTab('me'),
  work: courseWork,
};
