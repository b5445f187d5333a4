import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { requestSV } from '@/core/requests';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { useUnpaidCheck } from './unpaidCheck';

it.each([
  ['renews what ran before', { status: 1, expire: 5 }, { status: 1, expire: 5 }, false],
  ['renews what has expired', { status: 2, expire: 5 }, { status: 2, expire: 5 }, false],
  ['is asked when it was opened meanwhile', { status: 0 }, { status: 1, expire: 5 }, true],
  ['is asked when it was renewed meanwhile', { status: 1, expire: 5 }, { status: 1, expire: 9 }, true],
])('a user who pays for the membership %s', async (_what, before, now, isAsked) => {
  fakeNavigation();
  const confirm = vi.spyOn(usePrompt(), 'confirm').mockResolvedValue(true);
  platform.answer('selvo/user/getServiceStatus', { data: before });
  let check: ReturnType<typeof useUnpaidCheck>;
  openScreen({ setup: () => { check = useUnpaidCheck(() => ({ request: requestSV, goods: 'membership', uid: 1 })); return () => ''; } });
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  platform.answer('selvo/user/getServiceStatus', { data: now });
  await check!();
  expect(confirm).toHaveBeenCalledTimes(Number(isAsked));
});
