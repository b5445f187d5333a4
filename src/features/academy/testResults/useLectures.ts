import { showFailure, type ID } from '@/core/requests';
import { playLecture, type Lecture } from '@/kits/reports/lectures';
import type { Page } from '@/ui/frame/usePage';
import { finishLecture } from './api';
import { testReportsOptions } from './options';

/** A video counts as watched from this fraction of its length. */
const enough = 0.95;

/**
 * Returns a function that plays a recommended video. If a pupil (not a parent) watches at
 * least 95 % of it, the function reports it as watched and reloads `page`.
 */
export function useLectures(page: Pick<Page, 'reload'>, answerExamID?: ID) {
  return async (lecture: Lecture) => {
    const { id, duration } = lecture;
    const visit = await playLecture(lecture);
    if (!testReportsOptions.chosen.practice || !visit || !duration || visit.position < duration * enough) return;
    try {
      if (await finishLecture(answerExamID, id, Math.round(visit.position * 1000))) await page.reload();
    } catch (error) {
      showFailure(error);
    }
  };
}
