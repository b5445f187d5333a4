/*
 * Tests the course centre's hint and its loading, using a mocked platform and a fake clock.
 * `openCentre` joins a learning record to the centre, and its `visit` selects a child, switches
 * the record and then calls `enter` or `follow`, in the order that home uses.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { effectScope, type EffectScope } from 'vue';
import { RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { requestPV, useFamily } from '@/kits/pupil';
import { localStorage } from '@/core/storage';
import { usePrompt } from '@/core/prompt';
import { followLearning } from './childLearning';
import { useCourseCentre } from './courseCentre';

/**
 * Only the first child has `bvinfo`, so entering with the second one forces the "选课" sub-tab.
 */
const children = [{ uid: 1, bvinfo: { uid: 10 } }, { uid: 2 }];
const routes: string[] = [];
let scope: EffectScope;

beforeEach(() => {
  // Starts at 15:00 local time, nine hours before the hint may open again.
  vi.useFakeTimers({ now: new Date('2026-05-20T15:00') });
  routes.length = 0;
  vi.spyOn(requestPV, 'jsonp').mockImplementation(async (route) => {
    routes.push(route);
    // Only the courses request fails, which exercises `dataError`. Every other reply has status 1,
    // which for `courseTip` means that a course is suggested.
    if (route === 'user/getUserCourseStat') throw new RequestFailure('reply', { msg: '系统繁忙' });
    return { data: { status: 1 } as any };
  });
  useUser().loginEnd({ data: { uid: 9, children } });
  scope = effectScope();
});

afterEach(() => {
  // Stopping the scope clears the pending midnight timer.
  scope.stop();
  vi.useRealTimers();
});

function openCentre() {
  const learning = followLearning();
  const centre = scope.run(() => useCourseCentre(learning))!;
  const visit = (index: number, how: 'enter' | 'follow') => {
    const child = useFamily().children[index]!;
    useFamily().selectChildByUid(child.uid);
    learning.follow(child);
    centre[how](child);
    return learning.record.value.isShowBox;
  };
  return { learning, centre, visit };
}

const stored = () => localStorage.getObject('tipCourse');
const closed = { isShowBox: false, endTime: String(new Date('2026-05-21T00:00').getTime()) };

it('the course hint stays closed until midnight', async () => {
  const { learning, centre, visit } = openCentre();
  expect(visit(0, 'enter')).toBe(true);
  expect(stored()).toEqual({ 1: {} });
  centre.closeShowBox();
  expect(stored()).toEqual({ 1: closed });
  expect(visit(0, 'enter')).toBe(false);
  // The platform suggests a course again here, but the stored closing time still keeps the hint
  // hidden.
  centre.getData();
  await vi.advanceTimersByTimeAsync(0);
  expect(learning.record.value.isShowBox).toBe(false);
  // Reaches midnight exactly, when the timer replaces the stored tip with an empty one.
  await vi.advanceTimersByTimeAsync(9 * 3_600_000);
  expect(stored()).toEqual({ 1: {} });
  expect(visit(0, 'enter')).toBe(true);
});

it('switching to another child and back lets the platform suggest a course again', async () => {
  const { learning, centre, visit } = openCentre();
  visit(0, 'enter');
  centre.closeShowBox();
  // The second child has no stored tip and the first has one with an `endTime`, so `follow` hides
  // the hint for both and stores empty tips.
  expect([visit(1, 'follow'), visit(0, 'follow')]).toEqual([false, false]);
  expect(stored()).toEqual({ 1: {}, 2: {} });
  learning.load('courseTip');
  await vi.advanceTimersByTimeAsync(0);
  expect(learning.record.value.isShowBox).toBe(true);
});

it('home loads the courses if the child has no classroom or the "选课" sub-tab is open', async () => {
  const { learning, visit } = openCentre();
  visit(0, 'enter');
  expect(routes).toEqual([]);
  visit(1, 'enter');
  visit(0, 'enter');
  await vi.advanceTimersByTimeAsync(0);
  // Two visits with five requests each: four from `load` and one for the courses. The first
  // child's second visit loads too, because sub-tab 1 stays selected.
  expect(routes).toHaveLength(10);
  expect(learning.record.value.dataError).toBe(true);
  // The failed courses request sets `dataError` instead of showing a toast.
  expect(usePrompt().tips).toEqual([]);
});
