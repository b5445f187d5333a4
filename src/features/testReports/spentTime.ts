import { time } from '@/core/text/time';

const hour = 3600;

/** The time spent on a test, from seconds: 12'05'', and with the hours where there are any. */
export const spentTime = (used: number) => time(used, 'ss', used < hour ? 'mm\'ss\'\'' : 'hh\'mm\'ss\'\'');
