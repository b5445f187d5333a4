import { formatDate, momentText, weekdayName } from '@/core/text/time';
import { pupil } from '@/kits/pupil';
import type { Tone } from '@/ui/list/StatusTag.vue';
import type { LiveLesson } from './api';
import { liveCourseOptions } from './options';

const states: Record<number, { status: string; tone?: Tone }> = {
  0: { status: '未开播' },
  1: { status: '进行中', tone: 'green' },
  2: { status: '已结束' },
  3: { status: '即将开始', tone: 'orange' },
};

export const stateOf = ({ liveStatus }: LiveLesson) => states[liveStatus] ?? { status: '即将开始' };

/** True if the lesson can be joined in the meeting app: it is running (1) or about to begin (3). */
export const canJoin = ({ liveStatus }: LiveLesson) => liveStatus === 1 || liveStatus === 3;

/** True if a tap on the lesson does something: join it, play its recording, or offer the course. */
export const leadsOn = (lesson: LiveLesson) => canJoin(lesson) || Boolean(lesson.review) || !pupil.hasBought;

/** Formats a lesson's time, as in "5月3日 星期五 19:30-20:30". */
export function timeOf({ startTime, endTime }: LiveLesson) {
  if (!startTime) return '';
  const clock = [startTime, endTime].flatMap((time) => (time ? formatDate(time, 'hh:mm') : [])).join('-');
  return `${momentText(startTime, 'day')} ${weekdayName(startTime, liveCourseOptions.chosen.weekdayWord)} ${clock}`;
}
