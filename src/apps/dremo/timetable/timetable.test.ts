import { expect, it } from 'vitest';
import type { Course } from './api';
import { withStates } from './useTimetable';

const course = (...states: number[]): Course => ({
  courseName: '数学',
  cover: '',
  live: undefined,
  plans: states.map((liveRoomStatus) => ({ liveRoomStatus, beginTime: undefined, endTime: undefined })),
});

it('updates the status of the displayed lessons, and lets the pupil into a room that has opened', () => {
  const fresh = [{ ...course(1), courseName: '别的' }, course(2, 2), course(1)];
  expect(withStates([course(0, 0), course(1)], fresh)).toEqual([course(1, 0), course(2)]);
  expect(withStates([course(0)], [])).toEqual([course(0)]);

  const live = { roomId: 7 };
  expect(withStates([course(0)], [{ ...course(1), live }])[0]!.live).toBe(live);
  expect(withStates([{ ...course(1), live }], [course(1)])[0]!.live).toBe(live);
  expect(withStates([course(0)], [{ ...course(1), live, courseName: '别的' }])[0]!.live).toBeUndefined();
});
