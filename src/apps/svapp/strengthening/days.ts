const day = 86_400_000;

/** Returns the number of days between two times, rounded up. */
export const daysBetween = (start: number, end: number) => Math.max(0, Math.ceil((end - start) / day));

/** Returns the timestamp of 23:59, local time, on the given day. */
export const lastMinute = (midnight: number) => new Date(midnight).setHours(23, 59, 0, 0);

export const today = () => new Date().setHours(0, 0, 0, 0);
