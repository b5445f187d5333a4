import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import AccountCheckScreen from './AccountCheckScreen.vue';

it('binds the child to nobody who has signed in since', async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  const { type, submit } = openScreen(AccountCheckScreen);
  const named = vi.fn(() => {
    useUser().loginEnd({ ssk: 'other', data: { uid: 2, utype: 3 } });
    return {};
  });
  for (const route of ['tsapi/user/setNick', 'selvo/user/setNick']) platform.answer(route, named);
  type('name', '王芳');
  type('child', 'xiaoming');
  submit();
  await vi.waitFor(() => expect(named).toHaveBeenCalled());
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(platform.routes()).toEqual([expect.stringContaining('setNick')]);
  expect(go).not.toHaveBeenCalled();
});
