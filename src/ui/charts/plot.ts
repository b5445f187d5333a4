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
  /** Defaults to whole, round steps that cover zero and all values. */
  scale?: Scale;
  unit?: string;
  /** Title shown above the value axis. */
  caption?: string;
  emptyText?: string;
  /** Returns the tooltip lines for a tapped column; an empty list shows no tooltip. */
  describe?: (index: number) => string[];
}
