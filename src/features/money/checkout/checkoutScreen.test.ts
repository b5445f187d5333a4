import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import CheckoutScreen from './CheckoutScreen.vue';

it('orders the chosen period, and calls `onPaid` for a payment that ends after the screen was closed', async () => {
  fakeNavigation();
  let end = () => {};
  const phone = fakeDevice({
    'PaymentPlugin.pay': () =>
      new Promise<void>((resolve) => {
        end = resolve;
      }),
  });
  useUser().loginEnd({ data: { uid: 1 } });
  platform.answer('selvo/order/getCourseProducts', {
    data: { list: [{ name: '英语', cny: 100, priceServices: [{ id: 31, cny: 50 }] }] },
  });
  platform.answer('selvo/order/addOrder', { data: { orderID: 1 } });
  platform.answer('selvo/order/submit');
  platform.answer('selvo/order/getAppAlipaySign', { data: { urlParams: 'signed' } });
  const onPaid = vi.fn();
  const screen = openScreen(
    CheckoutScreen,
    {},
    { goods: 'syncCourse', ways: ['online'], uid: 2, sendsNothing: true, onPaid },
  );
  const confirm = await vi.waitFor(() => {
    expect(platform.routes()).toContain('selvo/order/getCourseProducts');
    return [...screen.root.querySelectorAll('button')].find((button) => button.textContent!.includes('确认支付'))!;
  });
  await vi.waitFor(() => {
    confirm.click();
    expect(callsOf(phone, 'PaymentPlugin.pay')).toHaveLength(1);
  });
  expect(platform.calls.find(({ route }) => route === 'selvo/order/addOrder')!.params['data[item][0][id]']).toBe('31');
  screen.close();
  end();
  await vi.waitFor(() => expect(onPaid).toHaveBeenCalledOnce());
});
