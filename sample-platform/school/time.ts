export const minute = 60_000;
export const hour = 60 * minute;
export const day = 24 * hour;

/** Returns a timestamp relative to today: `at(-1, '16:30')` is yesterday afternoon. */
export function at(days: number, clock = '00:00') {
  const date = new Date();
  const [hours, minutes] = clock.split(':').map(Number);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, hours, minutes).getTime();
}

/** Returns a pseudo-random number from 0 to 1. The same seeds give the same number, so tests are repeatable. */
export function chance(...seeds: number[]) {
  const noise =
    Math.sin(seeds.reduce((sum, seed, index) => sum + (seed % 100_003) * (12.9898 + index * 65.1), 0)) * 43758.5453;
  return noise - Math.floor(noise);
}
