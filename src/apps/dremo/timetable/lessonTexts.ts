import { formatDate } from '@/core/text/time';
import type { Tone } from '@/ui/list/StatusTag.vue';
import type { Course } from './api';

const looks: Record<number, { status: string; tone?: Tone }> = {
  0: { status: '未开播' },
  1: { status: '进行中', tone: 'green' },
  2: { status: '已结束' },
};

/**
 * Returns the status label for a course's lessons on one day. It is "进行中" (live) if any lesson
 * is live, otherwise "未开播" if any has yet to start, otherwise "已结束".
 */
export function stateOf({ plans }: Course) {
  const states = plans.map(({ liveRoomStatus }) => liveRoomStatus);
  return looks[states.includes(1) ? 1 : Math.min(...states)];
}

/** Returns the times of the day's lessons, each like "19:30-20:30". */
export const timeOf = ({ plans }: Course) =>
  plans
    .map((plan) => [plan.beginTime, plan.endTime].flatMap((time) => (time ? formatDate(time, 'hh:mm') : [])).join('-'))
    .filter(Boolean)
    .join('、');
