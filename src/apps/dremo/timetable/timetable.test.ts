import { expect, it } from 'vitest';
import type { Course } from './api';
import { withStates } from './useTimetable';

const course = (...states: number[]): Course =>
  ({ courseName: '数学', cover: '', live: undefined, plans: states.map((liveRoomStatus) => ({ liveRoomStatus, beginTime: undefined, endTime: undefined })) });

it('takes over the states of the lessons that are shown, and nothing else', () => {
  const fresh = [{ ...course(1), courseName: '别的' }, course(2, 2), course(1)];
  expect(withStates([course(0, 0), course(1)], fresh)).toEqual([course(1, 0), course(2)]);
  expect(withStates([course(0)], [])).toEqual([course(0)]);
});
