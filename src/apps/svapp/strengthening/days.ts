const day = 86_400_000;

/** Returns the number of days between two times, rounded up. */
export const daysBetween = (start: number, end: number) => Math.max(0, Math.ceil((end - start) / day));

/** The last minute of a local day. */
export const lastMinute = (midnight: number) => new Date(midnight).setHours(23, 59, 0, 0);

export const today = () => new Date().setHours(0, 0, 0, 0);
