import { expect, it } from 'vitest';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { inviter, registerByCode } from './invitation';

it('opens the registration from an invitation code in any letter case', async () => {
  const go = fakeNavigation();
  const text = 'https://academy.test/?UID=9&From=com.qelv.Pluvo';
  fakeDevice({ 'ScannerPlugin.scan': () => ({ status: 0, text }) });
  platform.answer('selvo/user/GetUserInfo', { data: { id: 9, name: '陈宇航' } });
  await registerByCode();
  expect(platform.calls[0]!.params.userID).toBe('9');
  expect(inviter.value).toMatchObject({ id: 9, name: '陈宇航' });
  expect(go).toHaveBeenCalledWith('single.reg');
});
