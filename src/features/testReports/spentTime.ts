import { time } from '@/core/text/time';

const hour = 3_600_000;

/** The time spent on a test, from ms: 12'05'', and with the hours where there are any. */
export const spentTime = (used: number) => time(used / 1000, 'ss', used < hour ? 'mm\'ss\'\'' : 'hh\'mm\'ss\'\'');
