import { expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { profileOptions } from './options';
import PasswordScreen from './PasswordScreen.vue';

profileOptions.choose({});

it('warns that the new password may be in effect if the reply is lost', async () => {
  fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1 } });
  const screen = openScreen(PasswordScreen);
  screen.type('password', 'abc123');
  screen.type('new-password', 'secret12');
  screen.type('repeated-password', 'secret12');
  await nextTick();
  screen.submit();
  await vi.waitFor(() => expect(usePrompt().dialogs[0]?.body).toContain('新密码可能已生效'));
});
