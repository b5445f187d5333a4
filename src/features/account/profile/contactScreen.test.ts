import { expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { pressBack } from '@/core/navigation';
import { useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ContactScreen from './ContactScreen.vue';
import { profileOptions } from './options';

profileOptions.choose({});

it('binds a phone number with the confirmed password, and blocks leaving a forced binding until it is done', async () => {
  const back = vi.fn();
  fakeNavigation({ back });
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1 } });
  platform.answer('selvo/user/verifyPwd');
  platform.answer('parents/user/bindAccount');
  const screen = openScreen(ContactScreen, { type: '1', force: '1' });
  pressBack();
  screen.type('password', 'abc123');
  await nextTick();
  screen.submit();
  await vi.waitFor(() => expect(screen.root.querySelector('[name=account]')).toBeTruthy());
  screen.type('account', '13912345678');
  screen.type('code', '246810');
  await nextTick();
  expect(back).not.toHaveBeenCalled();
  screen.submit();
  await vi.waitFor(() => expect(back).toHaveBeenCalled());
  expect(platform.calls.at(-1)!.params).toMatchObject({
    account: '13912345678',
    type: '1',
    code: '246810',
    pwd: md5('abc123'),
  });
  expect(useUser().info?.phone).toBe('13912345678');
});
