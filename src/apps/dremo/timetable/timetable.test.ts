import { expect, it } from 'vitest';
import type { Course } from './api';
import { withStates } from './useTimetable';

const course = (...states: number[]): Course => ({
  courseName: '数学',
  cover: '',
  live: undefined,
  plans: states.map((liveRoomStatus) => ({ liveRoomStatus, beginTime: undefined, endTime: undefined })),
});

it('updates only the status of the displayed lessons', () => {
  const fresh = [{ ...course(1), courseName: '别的' }, course(2, 2), course(1)];
  expect(withStates([course(0, 0), course(1)], fresh)).toEqual([course(1, 0), course(2)]);
  expect(withStates([course(0)], [])).toEqual([course(0)]);
});
