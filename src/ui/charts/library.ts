/**
 * The part of the charting library that the charts here need: it is loaded with the
 * first chart. SVG, because a plot of half a year is wider than a canvas may be.
 */
import { LineChart, PieChart, type LineSeriesOption, type PieSeriesOption } from 'echarts/charts';
import { GridComponent, type GridComponentOption } from 'echarts/components';
import { init as start, use, type ComposeOption } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';

export type ChartOption = ComposeOption<LineSeriesOption | PieSeriesOption | GridComponentOption>;

use([LineChart, PieChart, GridComponent, SVGRenderer]);

export const init = (box: HTMLElement) => start(box, undefined, { renderer: 'svg' });
