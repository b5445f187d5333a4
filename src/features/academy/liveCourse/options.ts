import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { LiveLesson, TaskSection } from './api';

export interface LiveCourseOptions {
  /** Asks anew whether the course is bought: that may have happened elsewhere meanwhile. */
  refreshPurchase?: () => Promise<void>;
  /** How its dates name the days: "星期" or "周". */
  weekdayWord: string;
  /** A task of the course that is a paper: answers it, or shows how it went. */
  openPaper: (paper: { isDone: boolean; needsScores: boolean; examID?: ID; answerExamID?: ID; taskRecordID: ID }) => void;
  /** The course's own page. */
  page: () => Link;
  /** Where the calendar leads from a lesson that is not on. */
  leaveCalendar?: () => Promise<void>;
  /** For pupils, who work through the course; absent for those who look on. */
  work?: {
    playRecording: (lesson: LiveLesson) => Promise<void>;
    openSection: (section: TaskSection, chapter: string) => Promise<void>;
  };
}

export const liveCourseOptions = featureOptions<LiveCourseOptions>();
