import { beforeEach, expect, it, vi } from 'vitest';
import { ordersOptions } from '@/features/money/orders/options';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import type { PlanOrder } from './api';
import OrderScreen from './OrderScreen.vue';
import { payPlan } from './payPlan';

const order: PlanOrder = {
  orderID: 7,
  item: [{ name: '季度计划', type: 2 }],
  cnyTotal: 1990,
  coin: 1990,
  coinTotal: 1990,
  post: false,
};
const isWanted = () => true;
const submitted = (paytype: number) =>
  platform.answer('selvo/order/submit', { data: { paytype, orderID: 7, orderIDStr: 'DD7', payCny: 1990 } });

let go: ReturnType<typeof fakeNavigation>;
beforeEach(() => {
  go = fakeNavigation();
  platform.answer('selvo/order/appPay');
});

it.each([
  ['pays with coins alone if there are enough', 1990, 1, ['selvo/order/submit', 'selvo/order/appPay']],
  ['pays the rest in the payment app if the coins fall short', 1989, 3, ['selvo/order/submit']],
])('%s', async (_what, coin, paytype, routes) => {
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  submitted(paytype);
  expect(await payPlan({ ...order, coin }, 'coins', { isWanted })).toBe(true);
  expect(platform.calls[0]!.params).toMatchObject({ orderID: '7', paytype: String(paytype) });
  expect(platform.routes()).toEqual(routes);
  expect(callsOf(phone, 'PaymentPlugin.payTrade')).toHaveLength(paytype === 1 ? 0 : 1);
});

it('passes the price in yuan to the payment app, and does not treat cancelling as a failure', async () => {
  const phone = fakeDevice({
    'PaymentPlugin.payTrade': () => {
      throw { resultStatus: '6001' };
    },
  });
  submitted(2);
  expect(await payPlan(order, 'online', { isWanted, couponMapID: 3 })).toBe(false);
  expect(platform.calls[0]!.params).toMatchObject({ paytype: '2', couponMapID: '3' });
  expect(callsOf(phone, 'PaymentPlugin.payTrade')[0]![0]).toMatchObject({
    tradeName: '季度计划',
    tradeNo: 'DD7',
    price: 19.9,
  });
});

it('opens the purchases if the reply to a coin payment is lost', async () => {
  submitted(1);
  platform.answers.delete('selvo/order/appPay');
  await expect(payPlan(order, 'coins', { isWanted })).rejects.toMatchObject({ kind: 'silent' });
  expect(go).toHaveBeenCalledWith('main.myAccount');
});

it('does not pay an order again that was paid on another phone after the screen had loaded', async () => {
  ordersOptions.choose({});
  const paid: object[] = [];
  platform.answer('selvo/order/detail', { data: order });
  platform.answer('selvo/order/buyRecord', () => ({ data: { list: paid } }));
  const { root } = openScreen(OrderScreen, { orderID: '7' });
  const button = () => root.querySelector<HTMLElement>('.action-button');
  await vi.waitFor(() => expect(button()).not.toBeNull());
  paid.push({ orderID: 7 });
  button()!.click();
  await vi.waitFor(() => expect(button()).toBeNull());
  expect(platform.routes()).not.toContain('selvo/order/submit');
});
