/** The part of the charting library that the charts here need: it is loaded with the first chart. */
import {
  ArcElement, CategoryScale, Chart, DoughnutController, LinearScale, LineController, LineElement, PointElement,
} from 'chart.js';

Chart.register(ArcElement, CategoryScale, DoughnutController, LinearScale, LineController, LineElement, PointElement);

Chart.defaults.font.family = getComputedStyle(document.body).fontFamily;

export { Chart };
