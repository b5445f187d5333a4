import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { ordersOptions } from '@/features/money/orders/options';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import OrderScreen from './OrderScreen.vue';

it('does not pay an order again that was paid on another phone after the screen had loaded', async () => {
  fakeNavigation();
  fakeDevice({ 'PaymentPlugin.pay': () => undefined });
  ordersOptions.choose({});
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, postAddress: [{ id: 3 }] } });
  const order = { orderID: 7, payFinishTime: 0 };
  platform.answer('selvo/order/detail', () => ({ data: order }));
  const { root } = openScreen(OrderScreen, { orderID: '7' });
  const button = () => root.querySelector<HTMLElement>('.action-button');
  await vi.waitFor(() => expect(button()).not.toBeNull());
  order.payFinishTime = 1;
  button()!.click();
  await vi.waitFor(() => expect(button()).toBeNull());
  expect(platform.routes()).not.toContain('selvo/order/submit');
});
