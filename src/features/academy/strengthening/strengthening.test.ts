import { expect, test, vi } from 'vitest';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { getAreas } from './api';
import { strengtheningOptions, type StrengtheningOptions } from './options';
import PointListScreen from './PointListScreen.vue';
import { areaStars, progressOf, starsOf } from './progress';

test('counts the total, begun and finished exam points of an area, ignoring groups of other areas', async () => {
  const point = (tagID: number, status: number, lastScoreRate: number | null) => ({
    tagID,
    name: '',
    status,
    lastScoreRate,
  });
  platform.answer('selvo/passer/tagIndex', {
    data: {
      tagList: [
        {
          id: 1,
          name: '函数',
          childNode: [
            { parentID: '1', name: '概念', childNode: [point(11, 1, 80), point(12, 2, 79), point(13, 0, null)] },
            { parentID: 2, name: '别处的', childNode: [point(21, 1, 100)] },
          ],
        },
        { id: 3, name: '几何', childNode: null },
      ],
    },
  });
  const progress = (await getAreas()).map((area) => progressOf(area, ({ lastScoreRate = 0 }) => lastScoreRate >= 80));
  expect(progress).toEqual([
    { total: 3, finished: 1, begun: 2 },
    { total: 0, finished: 0, begun: 0 },
  ]);
});

test('rounds ratings to half stars, and rates an area by the mean of its exam points', () => {
  expect([0, 4, 5, 74, 75, 100].map(starsOf)).toEqual([0, 0, 0.5, 3.5, 4, 5]);
  const point = (lastScoreRate?: number) => ({
    tagID: 1,
    name: '',
    status: 1,
    scheduleID: 1,
    lastScoreRate,
    isFree: false,
  });
  const area = (...points: ReturnType<typeof point>[]) => ({
    id: 1,
    name: '',
    isFree: false,
    childNode: [{ parentID: 1, name: '', childNode: points }],
  });
  expect([area(point(100), point(0)), area(point(100), point()), area()].map(areaStars)).toEqual([2.5, 2.5, undefined]);
});

test('starts the practice of a free exam point, but not of a paid one in the same area', async () => {
  fakeNavigation();
  strengtheningOptions.choose({
    startRoute: 'passer/start',
    useAdmission: () => (point) => Promise.resolve(point.isFree),
    hasStars: true,
  } as StrengtheningOptions);
  const points = [
    { tagID: 11, name: '付费', scheduleID: 21 },
    { tagID: 12, name: '试学', scheduleID: 22, isFree: 1 },
  ];
  platform.answer('selvo/passer/tagIndex', { data: { tagList: [{ id: 1, childNode: [{ childNode: points }] }] } });
  const { root } = openScreen(PointListScreen, { id: '1' });
  await vi.waitFor(() => expect(root.querySelectorAll('.point')).toHaveLength(2));
  root.querySelectorAll<HTMLElement>('.point').forEach((point) => point.click());
  await vi.waitFor(() => expect(platform.calls.length).toBeGreaterThan(1));
  expect(platform.calls.slice(1).map(({ params }) => params.scheduleID)).toEqual(['22']);
});
