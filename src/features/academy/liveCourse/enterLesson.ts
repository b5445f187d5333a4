import { admit } from '@/core/admit';
import { isRunning, runExclusively } from '@/core/exclusive';
import { hasNative } from '@/core/native/channel';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { startLive } from '@/device/meeting';
import { offerCourse, pupil } from '@/kits/pupil';
import { reportLive, type LiveLesson } from './api';
import { canJoin } from './lessonState';
import { liveCourseOptions } from './options';

/** Resolves with true if the course is bought; otherwise shows a dialog that offers it, with `text` if given. */
export const checkBought = (text?: string) =>
  admit(
    () => pupil.hasBought,
    () => liveCourseOptions.chosen.refreshPurchase(),
    () => offerCourse(text),
  );

/** Opens the lesson's room in the meeting app. Resolves with false if that fails, as it does in a browser. */
export const openRoom = (lesson: LiveLesson) =>
  startLive(lesson).catch(() => {
    usePrompt().showTip(hasNative() ? '进入教室失败，请重试' : '请在手机App中进入教室');
    return false;
  });

/** Joins the lesson in the meeting app if the course is bought, and reports the attendance to the server. */
export async function enterRoom(lesson: LiveLesson) {
  if ((await checkBought()) && (await openRoom(lesson))) reportLive().catch(() => {});
}

const playRecording = (lesson: LiveLesson) =>
  liveCourseOptions.chosen.work?.playRecording(lesson) ??
  useOverlays().open(() => import('./ReplayViewer.vue'), { lesson });

/**
 * Joins a lesson that is live, or plays the recording of one that is over. Calls are ignored
 * while an earlier call is still running, to guard against double taps.
 */
export async function enterLesson(lesson: LiveLesson) {
  if (isRunning(enterLesson)) return;
  await runExclusively(enterLesson, async () => {
    if (canJoin(lesson)) await enterRoom(lesson);
    else if ((await checkBought()) && lesson.review) await playRecording(lesson);
  });
}
