import type { LiveLesson, ScheduleDay } from './api';

/** Returns the lessons of `day`, given as its midnight; undefined if the schedule has no entry for that day. */
export function lessonsOn(day: Date, schedule: ScheduleDay[]): LiveLesson[] | undefined {
  const nextDay = new Date(day.getFullYear(), day.getMonth(), day.getDate() + 1);
  return schedule.find(({ date }) => date >= day.getTime() && date < nextDay.getTime())?.plans;
}
