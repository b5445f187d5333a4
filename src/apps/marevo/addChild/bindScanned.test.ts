import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { bindingOffer, scannedAccount } from '../scan/contents';
import BindScannedScreen from './BindScannedScreen.vue';

it("resumes polling for the child's decision when the parent returns from another screen", async () => {
  vi.useFakeTimers();
  fakeNavigation();
  scannedAccount.value = bindingOffer({ userInfo: { name: '陈小满' } });
  platform.answer('parents/user/SendBingCode');
  platform.answer('parents/user/CheckBingCode', { data: { bingStatus: 2 } });
  const { root, show } = openScreen(BindScannedScreen, { code: 'abc' });
  [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('发送验证申请'))!.click();
  await vi.advanceTimersByTimeAsync(2000);

  show(false);
  await vi.advanceTimersByTimeAsync(1);
  platform.answer('parents/user/CheckBingCode', { data: { operation: 0 } });
  await vi.advanceTimersByTimeAsync(6000);
  expect(usePrompt().dialogs).toHaveLength(0);
  show(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(usePrompt().dialogs[0]?.body).toBe('很遗憾，陈小满拒绝了你的添加请求');
});

it('finds the child on the next tap if an earlier tap bound it but the reply was lost', async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  scannedAccount.value = bindingOffer({ userInfo: { name: '陈小满', account: 'xiaoman' } });
  platform.answer('parents/user/BingConfirm', { status: 4, msg: '该孩子已经与您关联' });
  platform.answer('parents/user/SendAddChild', { status: 4, msg: '该孩子已经与您关联' });
  platform.answer('parents/user/signinBySsk', {
    data: { uid: 1, utype: 3, children: [{ uid: 2, account: 'xiaoman' }] },
  });
  const { root } = openScreen(BindScannedScreen, { code: 'abc' });
  [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('添加孩子'))!.click();
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('main.home'));
  expect([usePrompt().dialogs.length, useUser().info?.children]).toMatchObject([0, [{ uid: 2 }]]);
});
