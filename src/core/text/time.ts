/** An instant in milliseconds, or a date text as the platforms send it ("2024-05-03 07:30:00", local time). */
export type DateValue = number | string | Date;

const day = 86_400_000;

export function toDate(value: DateValue) {
  if (typeof value !== 'string') return new Date(value);
  if (/^\d{9,}$/.test(value)) return new Date(Number(value));
  // Replace dashes with slashes: not every web view parses a dashed date as local time.
  return new Date(value.includes('T') ? value : value.replace(/-/g, '/'));
}

const pad = (number: number, length: number) => String(number).padStart(Math.min(length, 2), '0');

/**
 * Formats a date by a pattern such as "yyyy-MM-dd hh:mm": y year, M month, d day, h
 * hour (0 to 23), m minute, s second, q quarter, S milliseconds.
 * "MM" has a leading zero, "M" has none. Each field is replaced only where it first occurs.
 */
export function formatDate(value: DateValue, pattern: string) {
  const date = toDate(value);
  const fields: Record<string, number> = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.floor(date.getMonth() / 3) + 1,
  };
  const done = new Set<string>();
  return pattern.replace(/y+|M+|d+|h+|m+|s+|q+|S/g, (run) => {
    const letter = run[0]!;
    if (done.has(letter)) return run;
    done.add(letter);
    if (letter === 'y') return String(date.getFullYear()).slice(-run.length);
    return letter === 'S' ? String(date.getMilliseconds()) : pad(fields[letter]!, run.length);
  });
}

/** Formats a date in the app's standard way: "12月24日 08:30". Adds the year if it isn't the current one. */
export function momentText(value: DateValue, shows: 'day' | 'minute' = 'minute') {
  const date = toDate(value);
  const year = date.getFullYear() === new Date().getFullYear() ? '' : 'yyyy年';
  return formatDate(date, `${year}M月d日${shows === 'minute' ? ' hh:mm' : ''}`);
}

/** Formats a duration given in seconds: "5分12秒", "30分钟". Omits the seconds from one hour on. */
export function durationText(length: number) {
  const [hours, minutes, seconds] = [Math.floor(length / 3600), Math.floor(length / 60) % 60, Math.floor(length) % 60];
  if (hours) return `${hours}小时${minutes ? `${minutes}分钟` : ''}`;
  if (!seconds) return `${minutes}分钟`;
  return `${minutes ? `${minutes}分` : ''}${seconds}秒`;
}

/** Formats seconds for a player or stopwatch: 65 becomes "1:05", or "01:05" if `minuteDigits` is 2. */
export function playTime(seconds: number, minuteDigits = 1) {
  const whole = Math.floor(seconds);
  return `${pad(Math.floor(whole / 60), minuteDigits)}:${pad(whole % 60, 2)}`;
}

/** Returns the weekday's name: "星期二", or "周二" if `word` is "周". */
export function weekdayName(value: DateValue, word = '星期') {
  const name = '日一二三四五六'[toDate(value).getDay()];
  return name ? word + name : 'unknown';
}

/** Returns the number of calendar days since 1970 for a local date. Daylight saving time doesn't affect it. */
const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / day;

/** Formats a date for chats: the time for today, "昨天" for yesterday, the weekday for the last seven days, otherwise the date. */
export function dateStyle(value: DateValue | undefined | null) {
  if (!value) return '';
  const date = toDate(value);
  const daysAgo = dayNumber(new Date()) - dayNumber(date);
  if (daysAgo === 0) return formatDate(date, 'hh:mm');
  if (daysAgo === 1) return '昨天';
  return daysAgo > 1 && daysAgo <= 7 ? weekdayName(date) : formatDate(date, 'M月d日');
}

/** Formats a label on a chart's time axis: the time of day if the range starts today, otherwise the date. */
export function lineDate(value: DateValue, rangeStart: DateValue) {
  const startsToday = formatDate(rangeStart, 'MM/dd') === formatDate(Date.now(), 'MM/dd');
  return formatDate(value, startsToday ? 'hh:mm' : 'MM/dd');
}
