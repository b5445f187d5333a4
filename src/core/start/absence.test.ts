import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { defineComponent } from 'vue';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { openScreen } from '../../../tests/openScreen';
import { platform } from '../../../tests/platform';
import { onLongAbsence, onScreenLeave, onScreenReturn, type OpenScreen } from '../navigation';
import { usePrompt } from '../prompt';
import { useUser } from '../session';
import { watchAbsence } from './absence';

const minutes = 60_000;
const happened: string[] = [];
const Home = defineComponent({
  setup() {
    onScreenReturn(() => happened.push(`return to ${useUser().info?.children.length}`));
    onScreenLeave(() => happened.push('leave'));
    onLongAbsence(() => happened.push('reload'));
    return () => undefined;
  },
});

let isHidden = false;

async function layAside(time: number) {
  isHidden = true;
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(time);
  isHidden = false;
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(0);
  return happened.splice(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(document, 'hidden', 'get').mockImplementation(() => isHidden);
  fakeNavigation();
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: [{ uid: 1 }, { uid: 2, isBuyCourse: 1 }] } });
  platform.answer('parents/user/signinBySsk', { data: { uid: 9, children: [{ uid: 2 }] } });
});

afterEach(() => {
  vi.useRealTimers();
});

it('a long absence refreshes the account and counts as a return to the top screen', async () => {
  watchAbsence();
  const screen = openScreen(Home);
  expect(await layAside(9 * minutes)).toEqual([]);
  expect(await layAside(600 * minutes)).toEqual(['leave', 'return to 1', 'reload']);
  expect(useUser().info?.children[0]?.isBuyCourse).toBe(1);

  screen.show(false);
  await vi.advanceTimersByTimeAsync(0);
  expect(happened.splice(0)).toEqual(['leave']);
  expect(await layAside(600 * minutes)).toEqual([]);
  screen.show(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(happened.splice(0)).toEqual(['return to 1', 'reload']);

  // If the user goes to another screen during the refresh, only what is stale after a long absence reloads there.
  platform.answer('parents/user/signinBySsk', () => {
    fakeNavigation({ current: {} as OpenScreen });
    return { data: { uid: 9, children: [] } };
  });
  expect(await layAside(600 * minutes)).toEqual(['reload']);

  // The refresh waits while a dialog is open or the platform is unreachable.
  const { close } = usePrompt().open({ buttons: [] });
  expect(await layAside(600 * minutes)).toEqual([]);
  close();
  platform.answers.clear();
  await vi.advanceTimersByTimeAsync(minutes);
  expect(happened).toEqual([]);
  platform.answer('parents/user/signinBySsk', { data: { uid: 9, children: [] } });
  await vi.advanceTimersByTimeAsync(minutes);
  expect(happened.splice(0)).toEqual(['leave', 'return to 0', 'reload']);
  screen.close();
});
