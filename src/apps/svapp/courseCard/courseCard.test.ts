import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import CardScreen from './CardScreen.vue';

it('says at once that a card was accepted, even if the plan then loads slowly', async () => {
  useUser().loginEnd({ ssk: 'a', data: { uid: 1 } });
  fakeNavigation({ back: vi.fn() });
  const plan = 'selvo/user/vipStatus';
  platform.answer(plan);
  platform.answer('croom/pay/activateCardApp', () => {
    platform.answer(plan, () => new Promise(() => {}));
    return {};
  });
  const { root, submit, close } = openScreen(CardScreen);
  for (const field of root.querySelectorAll('input')) {
    field.value = '888888';
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  await vi.waitFor(() => expect(root.querySelector('[type=submit]:disabled')).toBeNull());
  submit();
  await vi.waitFor(() => expect(usePrompt().tips).toMatchObject([{ text: '课程已激活' }]));
  close();
});
