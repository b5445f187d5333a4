import { spanOf } from '@/features/homework/timeLeft';

/** Teachers count in hours: "剩49时30分". */
export function deadlineText(left: number) {
  if (left <= 0) return '已结束';
  const { days, hours, minutes } = spanOf(left);
  return `剩${days * 24 + hours}时${minutes}分`;
}
