import type { Scale } from './scale';

export interface ChartSeries {
  name: string;
  color: string;
  /** One for each label; null where there is none. */
  values: (number | null)[];
}

export interface PlotOptions {
  /** The columns' names. */
  labels: string[];
  series: ChartSeries[];
  /** Absent: whole, round steps that hold zero and every value. */
  scale?: Scale;
  unit?: string;
  /** What the values are, above their axis. */
  caption?: string;
  emptyText?: string;
  /** What a tap on a column tells, line by line; nothing for columns without a value. */
  describe?: (index: number) => string[];
}
