import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { useCourse } from './useCourse';

const route = 'selvo/user/getServiceStatus';

it.each([
  ['goes on', true],
  ['is dropped if the pupil has left the screen', false],
])('a tap waits for the course status, and %s', async (_what, isVisible) => {
  fakeNavigation();
  let withCourse: ReturnType<typeof useCourse>;
  platform.answer(route, { data: { status: 1 } });
  const { show } = openScreen({
    setup: () => {
      withCourse = useCourse();
      return () => '';
    },
  });
  const goOn = vi.fn();
  const tap = withCourse!(goOn);
  expect(goOn).not.toHaveBeenCalled();
  show(isVisible);
  await tap;
  expect(goOn).toHaveBeenCalledTimes(Number(isVisible));
});
