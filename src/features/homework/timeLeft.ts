const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

/** A span in whole days, hours and minutes; all of them negative for one that has passed. */
export const spanOf = (ms: number) => ({
  days: Math.trunc(ms / day),
  hours: Math.trunc((ms % day) / hour),
  minutes: Math.trunc((ms % hour) / minute),
});

/** How long a homework can still be handed in: "剩1天3时", on the last day "剩3时20分". */
export function timeLeft(ms: number, over = '已结束') {
  if (ms <= 0) return over;
  const { days, hours, minutes } = spanOf(ms);
  return days ? `剩${days}天${hours}时` : `剩${hours}时${minutes}分`;
}

/** Due within a day. */
export const isUrgent = (ms: number) => ms > 0 && ms < day;
