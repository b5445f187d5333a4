import { expect, it } from 'vitest';
import { platform } from '../../../../tests/platform';
import { usePlayCount } from './playCount';
import type { LessonDetail } from './api';

it('counts a play once, and retries a failed count when the video next starts', async () => {
  const lesson = { playNum: 5 } as LessonDetail;
  const played = usePlayCount(9, () => lesson);
  await played();
  expect([platform.calls.length, lesson.playNum]).toEqual([1, 5]);
  platform.answer('tsapi/resource/play');
  await Promise.all([played(), played()]);
  await played();
  expect(platform.calls.map(({ params }) => [params.resourceID, params.typeID])).toEqual([
    ['9', '26'],
    ['9', '26'],
  ]);
  expect(lesson.playNum).toBe(6);
});
