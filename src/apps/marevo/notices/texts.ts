import { formatDate, weekdayName } from '@/core/text/time';
import type { Notice } from './api';

/** A notice without a title is called by its day. */
export const titleOf = ({ title, date }: Notice) => title || `${formatDate(date, 'MM月dd日')}通知`;

/** When it came, as the list heads it. */
export function dayOf({ date }: Notice) {
  const isToday = formatDate(date, 'yyyyMMdd') === formatDate(Date.now(), 'yyyyMMdd');
  return isToday ? '今天' : `${formatDate(date, 'MM月dd日 hh:mm')} ${weekdayName(date)}`;
}

export const publishedBy = ({ senderName, date }: Notice) => `${senderName}发布于${formatDate(date, 'yyyy年MM月dd日 hh：mm')}`;
export const confirmedAt = (time: number) => `${formatDate(time, 'MM月dd日 hh：mm')}已确认`;
