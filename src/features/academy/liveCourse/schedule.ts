import type { LiveLesson, ScheduleDay } from './api';

/** Returns the lessons of a day, or undefined if the schedule has no entry for it. `day` must be that day's 00:00. */
export function lessonsOn(day: Date, schedule: ScheduleDay[]): LiveLesson[] | undefined {
  const nextDay = new Date(day.getFullYear(), day.getMonth(), day.getDate() + 1);
  return schedule.find(({ date }) => date >= day.getTime() && date < nextDay.getTime())?.plans;
}
