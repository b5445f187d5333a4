/** Returns true if a lesson counts as studied: the time spent on it (`elapsed`, in ms) is at least half its length (`seconds`). */
export const isStudied = (elapsed: number, seconds: number) => elapsed >= (seconds * 1000) / 2;
