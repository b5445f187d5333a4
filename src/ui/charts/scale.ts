export interface Scale {
  min: number;
  max: number;
  step: number;
}

/** Returns a value axis of about five whole, round steps that covers zero and all values. */
export function scaleOf(values: (number | null)[]): Scale {
  const known = values.filter((value) => value !== null);
  const lowest = Math.min(0, ...known);
  const highest = Math.max(0, ...known);
  if (lowest === highest) return { min: 0, max: 10, step: 2 };
  const aim = (highest - lowest) / 5;
  const power = 10 ** Math.floor(Math.log10(aim));
  const step = Math.max(1, [1, 2, 5, 10].find((factor) => factor * power >= aim)! * power);
  return { min: Math.floor(lowest / step) * step, max: Math.ceil(highest / step) * step, step };
}

/** Fixed axis for percentages, so that charts can be compared. */
export const percentScale: Scale = { min: 0, max: 100, step: 20 };

/** Returns the axis's tick values from top to bottom. */
export const ticksOf = ({ min, max, step }: Scale) =>
  Array.from({ length: Math.round((max - min) / step) + 1 }, (_, index) => max - index * step);

/** Returns a value's height in percent of the axis. */
export const heightOf = (value: number, { min, max }: Scale) => ((value - min) / (max - min)) * 100;
