import { momentText, toDate } from '@/core/text/time';
import type { Course } from './api';

/** Codes passed to the player instead of a video URL. The player shows a message for each. */
const codes = { notBegun: '11', notRecorded: '20', notOpen: '30', conversionFailed: '40', converting: '50' };

/** Returns the first of the course's comma-separated video URLs. */
const videoOf = ({ video }: Course) => video.split(',')[0]!.trim();

export function courseVideo(course: Course) {
  if (!videoOf(course)) return codes.notOpen;
  if (course.status === -1) return codes.conversionFailed;
  return course.status === 2 ? videoOf(course) : codes.converting;
}

const timeOf = (text: string) => (text ? toDate(text).getTime() : NaN);

export function liveVideo(course: Course, now: number) {
  if (now < timeOf(course.start_time)) return codes.notBegun;
  return videoOf(course) || (now > timeOf(course.end_time) ? codes.notRecorded : codes.notOpen);
}

/** Returns the status text for a live course's card. */
export function liveState({ start_time: start, end_time: end }: Course, now: number) {
  if (timeOf(start) > now) return `${momentText(start)} 开始`;
  return timeOf(end) <= now ? '已结束' : '直播中';
}
