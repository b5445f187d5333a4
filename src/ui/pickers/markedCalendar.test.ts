import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { openScreen } from '../../../tests/openScreen';
import MarkedCalendar from './MarkedCalendar.vue';

it('stops showing the spinner once a future month is shown', async () => {
  const load = () => new Promise<number[]>(() => {});
  const { root } = openScreen(MarkedCalendar, {}, { months: { marks: [] }, load });
  const isLoading = () => root.querySelector('.loading') !== null;
  expect(isLoading()).toBe(true);
  const next = root.querySelector<HTMLElement>('[aria-label="下个月"]')!;
  next.click();
  await nextTick();
  next.click();
  await nextTick();
  expect(isLoading()).toBe(false);
});
