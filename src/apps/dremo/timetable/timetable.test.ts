import { expect, it, vi } from 'vitest';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { countLongAbsence } from '@/core/navigation';
import type { Course } from './api';
import TimetableScreen from './TimetableScreen.vue';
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

it("doesn't ask for the statuses while the pupil is in a lesson, and goes on when they are back", async () => {
  vi.useFakeTimers();
  fakeNavigation();
  const device = fakeDevice({ 'LiveLessonPlugin.login': () => {} });
  platform.answer('courseCenter/StuCourse/GetMySchedule', { data: { list: [{ ...course(2), live: { roomId: 7 } }] } });
  const { root, close } = openScreen(TimetableScreen);
  await vi.advanceTimersByTimeAsync(5000);
  root.querySelector<HTMLElement>('.list-card button')!.click();
  await vi.advanceTimersByTimeAsync(0);
  expect(callsOf(device, 'LiveLessonPlugin.login')).toHaveLength(1);
  const before = platform.calls.length;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.calls).toHaveLength(before);
  document.dispatchEvent(new Event('resume'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(platform.calls).toHaveLength(before + 1);

  // After a night, show the new day.
  vi.setSystemTime(Date.now() + 24 * 3600_000);
  countLongAbsence();
  await vi.advanceTimersByTimeAsync(0);
  expect(platform.calls.at(-1)!.params.beginTime).toBe(String(new Date().setHours(0, 0, 0, 0)));
  close();
  vi.useRealTimers();
});
