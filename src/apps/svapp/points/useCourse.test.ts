import { expect, it, vi } from 'vitest';
import type { OpenScreen } from '@/core/navigation';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { useCourse } from './useCourse';

it.each([
  ['goes on if the course was bought meanwhile', { course: 1, plan: 0, leaves: false }, true],
  ['goes on if a service plan was bought meanwhile', { course: 0, plan: 1, leaves: false }, true],
  ['is dropped if the pupil has left the screen', { course: 1, plan: 0, leaves: true }, false],
])('a tap waits for the course status, and %s', async (_what, { course, plan, leaves }, goesOn) => {
  const tell = (status: number, vip: number) => {
    platform.answer('selvo/user/getServiceStatus', { data: { status } });
    platform.answer('selvo/user/vipStatus', { data: { vip: { status: vip } } });
  };
  fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, vip: { status: 0 } } });
  let withCourse: ReturnType<typeof useCourse>;
  tell(0, 0);
  openScreen({
    setup: () => {
      withCourse = useCourse();
      return () => '';
    },
  });
  await expect.poll(() => platform.calls).toHaveLength(1);
  tell(course, plan);
  const goOn = vi.fn();
  const tap = withCourse!(goOn);
  expect(goOn).not.toHaveBeenCalled();
  if (leaves) fakeNavigation({ current: { id: 2 } as OpenScreen });
  await tap;
  expect(goOn).toHaveBeenCalledTimes(Number(goesOn));
});
