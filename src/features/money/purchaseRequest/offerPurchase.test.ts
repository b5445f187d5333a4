import { expect, it, vi } from 'vitest';
import * as choice from '@/ui/choices/chooseOption';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { offerPurchase } from './offerPurchase';

it('names the textbook course in the message that asks the parents to buy it', async () => {
  fakeNavigation();
  vi.spyOn(choice, 'chooseOption').mockImplementationOnce(async (_title, [ask]) => ask);
  platform.answer('selvo/order/pushApplyPurchaseMsg');
  void offerPurchase({ course: 'syncCourse', teachCourseID: 5 }, () => {});
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  expect(platform.calls[0]!.params.teachCourseID).toBe('5');
});
