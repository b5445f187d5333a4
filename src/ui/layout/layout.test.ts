import { expect, it, vi } from 'vitest';
import { createApp, h, nextTick } from 'vue';
import ArticleScroll from './ArticleScroll.vue';
import CourseFilter from './CourseFilter.vue';

it.each([
  [6, [0, -60, -120, 0]],
  [5, [0, -60, -120, 0]],
  [1, [0, 0]],
])('moves %i headlines up until the last one is seen, then back', async (count, offsets) => {
  vi.useFakeTimers();
  const root = document.createElement('div');
  const app = createApp(() => h(ArticleScroll, { headlines: Array.from({ length: count }) }, { default: () => '' }));
  app.mount(root);
  for (const offset of offsets) {
    expect(root.querySelector('ul')!.style.transform).toBe(`translateY(${offset}px)`);
    await vi.advanceTimersByTimeAsync(5000);
  }
  const box = root.querySelector<HTMLElement>('.article-scroll')!;
  expect(parseInt(box.style.height) - Math.min(...offsets)).toBe(count * 60 - 10);
  app.unmount();
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

it('filters courses from one panel at a time', async () => {
  const chosen: unknown[] = [];
  const root = document.createElement('div');
  createApp(CourseFilter, {
    category: [{ id: 7, name: '学习习惯' }],
    expert: [{ id: 3, name: '李老师' }],
    onExpert: (...args: unknown[]) => chosen.push(args),
    onHot: (order: number) => chosen.push(order),
  }).mount(root);
  const entries = () => [...root.querySelectorAll('li')].map(({ textContent }) => textContent).join();
  const tap = async (text: string) => {
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent === text)!.click();
    await nextTick();
    return entries();
  };
  expect(await tap('专题分类')).toBe('学习习惯');
  expect(await tap('综合排序')).toBe('');
  expect(await tap('综合排序')).toBe('综合排序,热门排序,最新排序');
  expect(await tap('最新排序')).toBe('');
  await tap('专家筛选');
  await tap('李老师');
  expect(chosen).toEqual([2, [3, '李老师']]);
});
