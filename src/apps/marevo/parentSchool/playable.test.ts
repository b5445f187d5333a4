import { expect, it } from 'vitest';
import type { Course } from './api';
import { courseVideo, liveState, liveVideo } from './playable';

const course = (fields: Partial<Course>) =>
  ({
    video: 'https://a.test/1.m3u8,https://a.test/2.m3u8',
    status: 2,
    start_time: '',
    end_time: '',
    ...fields,
  }) as Course;
const now = new Date(2024, 4, 3, 20).getTime();

it.each([
  [{}, 'https://a.test/1.m3u8'],
  [{ video: '', status: -1 }, '30'],
  [{ status: -1 }, '40'],
  [{ status: 0 }, '50'],
])("returns a course's video, or the code of why it is unavailable: %o", (fields, source) => {
  expect(courseVideo(course(fields))).toBe(source);
});

it.each([
  ['2024-05-03 20:30:00', '2024-05-03 21:30:00', {}, '11', '2024年5月3日 20:30 开始'],
  ['2024-05-03 19:30:00', '2024/05/03 21:30:00', {}, 'https://a.test/1.m3u8', '直播中'],
  ['2024-05-03 18:00:00', '2024-05-03 19:00:00', {}, 'https://a.test/1.m3u8', '已结束'],
  ['2024-05-03 18:00:00', '2024-05-03 19:00:00', { video: '' }, '20', '已结束'],
])('a live course from %s to %s', (start, end, fields, source, state) => {
  const live = course({ start_time: start, end_time: end, ...fields });
  expect([liveVideo(live, now), liveState(live, now)]).toEqual([source, state]);
});
