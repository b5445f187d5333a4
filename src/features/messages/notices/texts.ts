import { momentText, weekdayName } from '@/core/text/time';
import type { Notice } from './api';

/** Returns a notice's title, or one made from its date if it has none. */
export const titleOf = ({ title, date }: Notice) => title || `${momentText(date, 'day')}通知`;

/** Formats a notice's date for the list. */
export function dayOf({ date }: Notice) {
  const isToday = momentText(date, 'day') === momentText(Date.now(), 'day');
  return isToday ? '今天' : `${momentText(date)} ${weekdayName(date)}`;
}

export const publishedBy = ({ senderName, date }: Notice) => `${senderName}发布于${momentText(date)}`;
export const confirmedAt = (time: number) => `${momentText(time)}已确认`;
