import type { LiveLesson, ScheduleDay } from './api';

/** The lessons of a day, given as its midnight; undefined when the schedule does not know it. */
export function lessonsOn(day: Date, schedule: ScheduleDay[]): LiveLesson[] | undefined {
  const nextDay = new Date(day.getFullYear(), day.getMonth(), day.getDate() + 1);
  return schedule.find(({ date }) => date >= day.getTime() && date < nextDay.getTime())?.plans;
}
