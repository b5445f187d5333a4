import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import CourseCardScreen from './CourseCardScreen.vue';

const redemption = 'selvo/order/activationTrevin';

it.each([
  ['closes a form opened meanwhile if the same stage is chosen in it', '小学', 1],
  ['leaves a form for another stage open', '高中', 0],
])('redeems a course card for the chosen school stage, 小学, then %s', async (_what, stage, closed) => {
  const back = vi.fn();
  fakeNavigation({ back });
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, utype: 1 } });
  platform.answer('tsapi/user/signinBySsk', { data: { uid: 1, utype: 1 } });
  let redeem = () => {};
  platform.answer(redemption, () => new Promise((resolve) => (redeem = () => resolve({}))));
  const choose = ({ root }: { root: HTMLElement }, name: string) =>
    root.querySelector<HTMLElement>(`[aria-label=${name}]`)!.click();

  const left = openScreen(CourseCardScreen, { schoolTypeID: '2' });
  choose(left, '小学');
  left.type('card', 'MV20260001');
  left.type('card-password', '888888');
  left.submit();
  await vi.waitFor(() => expect(platform.routes()).toContain(redemption));
  expect(platform.calls.at(-1)!.params.schoolTypeID).toBe('1');
  left.show(false);
  choose(openScreen(CourseCardScreen, { schoolTypeID: '2' }), stage);
  redeem();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  usePrompt().dialogs[0]!.close();
  await new Promise((resolve) => setTimeout(resolve));
  expect(back).toHaveBeenCalledTimes(closed);
});
