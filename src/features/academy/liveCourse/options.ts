import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { LiveLesson, TaskRecord, TaskSection } from './api';

export interface LiveCourseOptions {
  /** Reloads whether the course is bought, since it may have been bought elsewhere meanwhile. Rejects if the request fails. */
  refreshPurchase: () => Promise<void>;
  /** Prefix of weekday names in dates: "星期" or "周". */
  weekdayWord: string;
  /** Opens a task that is a paper: its answer sheet, or its result once it is done. */
  openPaper: (task: TaskRecord) => void;
  /** Returns the link to the course's main screen. */
  page: () => Link;
  /** Called when the user taps a calendar lesson that is not live. Defaults to going home. */
  leaveCalendar?: () => Promise<void>;
  /**
   * Handlers for apps in which pupils work through the course. Omitted in the parents'
   * app, so its presence also means that the user is a pupil.
   */
  work?: {
    playRecording: (lesson: LiveLesson) => Promise<void>;
    openSection: (section: TaskSection, chapter: string) => Promise<void>;
  };
}

export const liveCourseOptions = featureOptions<LiveCourseOptions>();
