import { durationText } from '@/core/text/time';
import type { StudyTime } from './api';

/** Rounds seconds to whole minutes, halves up. */
export const minutesOf = (seconds: number) => Math.round(Math.round((seconds / 60) * 100) / 100);

const sumOf = ({ homework, scanExam, examination }: StudyTime, read = (seconds: number) => seconds) =>
  read(homework) + read(scanExam) + read(examination);

/** Formats seconds as a duration in whole minutes, ignoring the sign. */
export const minutesText = (signed: number) => durationText(minutesOf(Math.abs(signed)) * 60);

/** Returns the study time and its change from the previous period. `direction` is positive for an increase. */
export function studyTimeOf(now: StudyTime, before: StudyTime) {
  const [total, last] = [sumOf(now, minutesOf), sumOf(before, minutesOf)];
  const kinds = [
    ['homework', '作业'],
    ['scanExam', '答题卡测试'],
    ['examination', '考试'],
  ] as const;
  return {
    total: durationText(total * 60),
    change: durationText(Math.abs(total - last) * 60),
    direction: total === last ? 0 : Math.sign(sumOf(now) - sumOf(before)),
    kinds: kinds.map(([kind, name]) => ({ name, minutes: minutesOf(now[kind]), change: now[kind] - before[kind] })),
  };
}
