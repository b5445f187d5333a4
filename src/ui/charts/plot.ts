import type { Scale } from './scale';

export interface ChartSeries {
  name: string;
  color: string;
  /** One value per label, or null for a column without a value. */
  values: (number | null)[];
}

export interface PlotOptions {
  /** The columns' names. */
  labels: string[];
  series: ChartSeries[];
  /** Range and step of the value axis. Defaults to round steps that cover zero and all values. */
  scale?: Scale;
  unit?: string;
  /** Title shown above the value axis. */
  caption?: string;
  emptyText?: string;
  /** Returns the tooltip lines for a tapped column; an empty list shows no tooltip. */
  describe?: (index: number) => string[];
}
