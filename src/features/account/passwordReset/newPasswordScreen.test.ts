import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import NewPasswordScreen from './NewPasswordScreen.vue';
import { passwordResetOptions, usualReset } from './options';

it('sends a new password only once, because the first request uses up the verification code', async () => {
  fakeNavigation();
  passwordResetOptions.choose(usualReset);
  platform.answer('selvo/user/resetpwd', () => new Promise(() => {}));
  const screen = openScreen(NewPasswordScreen, { account: '13800138000', code: '246810' });
  screen.type('new-password', 'secret12');
  screen.type('repeated-password', 'secret12');
  await nextTick();
  for (let taps = 0; taps < 2; taps++) {
    screen.submit();
    await new Promise((resolve) => setTimeout(resolve));
  }
  expect(platform.routes()).toEqual(['selvo/user/resetpwd']);
});
