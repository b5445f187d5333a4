import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { requestSV } from '@/core/requests';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { useUnpaidCheck } from './unpaidCheck';

it.each([
  ['is not asked to confirm the renewal of a running one', { status: 1, expire: 5 }, { status: 1, expire: 5 }, false],
  ['is not asked to confirm the renewal of an expired one', { status: 2, expire: 5 }, { status: 2, expire: 5 }, false],
  ['is asked to confirm if it was bought elsewhere meanwhile', { status: 0 }, { status: 1, expire: 5 }, true],
  [
    'is asked to confirm if it was renewed elsewhere meanwhile',
    { status: 1, expire: 5 },
    { status: 1, expire: 9 },
    true,
  ],
])('a user who pays for the membership %s', async (_what, before, now, isAsked) => {
  fakeNavigation();
  const confirm = vi.spyOn(usePrompt(), 'confirm').mockResolvedValue(true);
  platform.answer('selvo/user/getServiceStatus', { data: before });
  let check: ReturnType<typeof useUnpaidCheck>;
  openScreen({
    setup: () => {
      check = useUnpaidCheck(() => ({ request: requestSV, goods: 'membership', uid: 1 }));
      return () => '';
    },
  });
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  platform.answer('selvo/user/getServiceStatus', { data: now });
  await check!();
  expect(confirm).toHaveBeenCalledTimes(Number(isAsked));
});
