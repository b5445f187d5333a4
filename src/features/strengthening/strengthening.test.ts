/*
 * Runs the loading of areas and the counting of progress together, against a prepared platform
 * reply.
 */
import { expect, test } from 'vitest';
import { platform } from '../../../tests/platform';
import { getAreas } from './api';
import { progressOf } from './progress';

test('an area counts its own points, those practised and those done', async () => {
  const point = (tagID: number, status: number, lastScoreRate: number | null) => ({ tagID, name: '', status, lastScoreRate });
  platform.answer('selvo/passer/tagIndex', {
    data: {
      tagList: [{
        id: 1, name: '函数',
        childNode: [
          { parentID: '1', name: '概念', childNode: [point(11, 1, 80), point(12, 2, 79), point(13, 0, null)] },
          { parentID: 2, name: '别处的', childNode: [point(21, 1, 100)] },
        ],
      }, { id: 3, name: '几何', childNode: null }],
    },
  });
  // Score 80 just reaches the bound and 79 misses it, so one point is finished, while statuses 1
  // and 2 make two begun. The group with parent 2 is left out, parent '1' matches id 1, and absent
  // groups count as zero.
  const progress = (await getAreas()).map((area) => progressOf(area, ({ lastScoreRate = 0 }) => lastScoreRate >= 80));
  expect(progress).toEqual([{ total: 3, finished: 1, begun: 2 }, { total: 0, finished: 0, begun: 0 }]);
});
