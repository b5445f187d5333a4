import type { StudyTime } from './api';

/** Seconds as whole minutes, halves up. */
export const minutesOf = (seconds: number) => Math.round(Math.round((seconds / 60) * 100) / 100);

const sumOf = ({ homework, scanExam, examination }: StudyTime, read = (seconds: number) => seconds) =>
  read(homework) + read(scanExam) + read(examination);

/** "1 小时 30 分钟" */
export const hoursAndMinutes = (minutes: number) =>
  (minutes >= 60 ? `${Math.floor(minutes / 60)} 小时 ${minutes % 60} 分钟` : `${minutes} 分钟`);

/** How long, whatever the sign; whole hours stand alone. */
export function durationText(signed: number) {
  const seconds = Math.abs(signed);
  if (seconds < 3600) return `${minutesOf(seconds)} 分钟`;
  const minutes = Math.round(seconds / 60);
  return minutes % 60 ? hoursAndMinutes(minutes) : `${minutes / 60} 小时`;
}

/** The time spent, and how it differs from the time before: above 0 it was more. */
export function studyTimeOf(now: StudyTime, before: StudyTime) {
  const [total, last] = [sumOf(now, minutesOf), sumOf(before, minutesOf)];
  const kinds = [['homework', '作业'], ['scanExam', '答题卡测试'], ['examination', '考试']] as const;
  return {
    total: hoursAndMinutes(total),
    change: hoursAndMinutes(Math.abs(total - last)),
    direction: total === last ? 0 : Math.sign(sumOf(now) - sumOf(before)),
    kinds: kinds.map(([kind, name]) => ({ name, minutes: minutesOf(now[kind]), change: now[kind] - before[kind] })),
  };
}
