import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { openScreen } from '../../../tests/openScreen';
import MarkedCalendar from './MarkedCalendar.vue';

it('no longer waits once a month to come is in sight', async () => {
  const load = () => new Promise<number[]>(() => {});
  const { root } = openScreen(MarkedCalendar, {}, { months: { marks: [] }, load });
  const isLoading = () => root.querySelector('.loading') !== null;
  expect(isLoading()).toBe(true);
  for (const _month of [1, 2]) {
    root.querySelector<HTMLElement>('[aria-label="下个月"]')!.click();
    await nextTick();
  }
  expect(isLoading()).toBe(false);
});
