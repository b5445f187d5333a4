import { lengthText } from '@/core/text/time';
import type { StudyTime } from './api';

/** Seconds as whole minutes, halves up. */
export const minutesOf = (seconds: number) => Math.round(Math.round((seconds / 60) * 100) / 100);

const sumOf = ({ homework, scanExam, examination }: StudyTime, read = (seconds: number) => seconds) =>
  read(homework) + read(scanExam) + read(examination);

/** How long in whole minutes, whatever the sign. */
export const durationText = (signed: number) => lengthText(minutesOf(Math.abs(signed)) * 60);

/** The time spent, and how it differs from the time before: above 0 it was more. */
export function studyTimeOf(now: StudyTime, before: StudyTime) {
  const [total, last] = [sumOf(now, minutesOf), sumOf(before, minutesOf)];
  const kinds = [['homework', '作业'], ['scanExam', '答题卡测试'], ['examination', '考试']] as const;
  return {
    total: lengthText(total * 60),
    change: lengthText(Math.abs(total - last) * 60),
    direction: total === last ? 0 : Math.sign(sumOf(now) - sumOf(before)),
    kinds: kinds.map(([kind, name]) => ({ name, minutes: minutesOf(now[kind]), change: now[kind] - before[kind] })),
  };
}
