const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

const partsOf = (ms: number) => [ms / day, (ms % day) / hour, (ms % hour) / minute].map(Math.floor);

/** Formats the time until a deadline: "剩1天3时", or "剩3时20分" on the last day. */
export function timeLeft(ms: number, over = '已结束') {
  if (ms <= 0) return over;
  const [days, hours, minutes] = partsOf(ms);
  return days ? `剩${days}天${hours}时` : `剩${hours}时${minutes}分`;
}

/** Formats the time until a test's deadline: "【剩1天2小时30分】". */
export function testTimeLeft(ms: number) {
  if (ms <= 0) return '【已截止】';
  const [days, hours, minutes] = partsOf(ms);
  return `【剩${days}天${hours}小时${minutes}分】`;
}

/** True if the deadline is less than a day away and has not passed. `ms` is the time left. */
export const isUrgent = (ms: number) => ms > 0 && ms < day;
