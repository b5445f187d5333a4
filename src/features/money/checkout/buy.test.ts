import { beforeEach, expect, it, vi } from 'vitest';
import { requestSV } from '@/core/requests';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { ordersOptions } from '../orders/options';
import { buy, type Purchase } from './buy';

const [add, submit, sign, activate] = ['addOrder', 'submit', 'getAppAlipaySign', 'activationCourse'].map(
  (action) => `selvo/order/${action}`,
) as [string, string, string, string];

const listed = 'selvo/order/buyRecord';
ordersOptions.choose({});

const purchase: Purchase = {
  request: requestSV,
  goods: 'scoreCourse',
  uid: 2,
  item: { id: 7, type: 10, cny: 500 },
  postID: 3,
};

let go: ReturnType<typeof fakeNavigation>;

beforeEach(() => {
  go = fakeNavigation();
  platform.answer(add, { data: { orderID: 1, orderIDStr: 'DD1' } });
  platform.answer(submit);
  platform.answer(sign, { data: { urlParams: 'signed' } });
  platform.answer(activate);
  platform.answer(listed, { data: { list: [{ orderID: 1 }] } });
});

it('pays an order through the payment app, and rejects a second purchase meanwhile', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.pay': () => undefined });
  const payment = buy(purchase);
  await expect(buy(purchase)).rejects.toThrow('正在处理，请稍候');
  expect(await payment).toBe(true);
  expect(platform.routes()).toEqual([add, submit, sign]);
  expect(platform.calls[0]!.params).toMatchObject({
    'data[uid]': '2',
    'data[item][0][id]': '7',
    'data[item][0][cny]': '500',
  });
  expect(platform.calls[1]!.params).toMatchObject({ orderID: '1', postID: '3', type: '10', paytype: '2' });
  expect(callsOf(phone, 'PaymentPlugin.pay')).toEqual([['signed']]);
});

it("sends every request of an order with the payer's session, whose expiry does not sign the user out", async () => {
  fakeDevice({ 'PaymentPlugin.pay': () => undefined });
  await buy({ ...purchase, payer: 'parent' });
  await buy({ ...purchase, payer: 'parent' }, { cardID: 'c', password: 'p' });
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(platform.calls.map(() => 'parent'));
  platform.answer(add, { status: 401 });
  await expect(buy({ ...purchase, payer: 'parent' })).rejects.toThrow('登录已失效');
});

it('does not open the payment app if the user has left the order', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.pay': () => undefined });
  expect(await buy({ ...purchase, isWanted: () => false })).toBe(false);
  expect(callsOf(phone, 'PaymentPlugin.pay')).toEqual([]);
});

it('creates an order and pays it with a course card', async () => {
  await buy({ ...purchase, textbook: { teachCourseID: 8, formMsgID: 'm' } }, { cardID: 'c', password: 'p' });
  expect(platform.routes()).toEqual([add, activate]);
  expect(platform.calls[1]!.params).toMatchObject({
    cardID: 'c',
    password: 'p',
    orderStrID: 'DD1',
    postID: '3',
    teachCourseID: '8',
    formMsgID: 'm',
  });
});

it("sends the textbook course's ids with an online payment", async () => {
  fakeDevice({ 'PaymentPlugin.pay': () => undefined });
  await buy({ ...purchase, textbook: { teachCourseID: 8, formMsgID: 'm' } });
  expect(platform.calls.slice(0, 2).map(({ params }) => params)).toEqual(
    [add, submit].map(() => expect.objectContaining({ teachCourseID: '8', formMsgID: 'm' })),
  );
});

it.each([
  ['cancelling is not an error', 6001, false],
  ['a failed payment is reported', 4000, '支付失败:余额不足'],
])('in the payment app, %s, and the next attempt creates a new order', async (_what, resultStatus, outcome) => {
  fakeDevice({
    'PaymentPlugin.pay': () => {
      throw { resultStatus, memo: '余额不足' };
    },
  });
  expect(await buy(purchase).catch(({ msg }) => msg)).toBe(outcome);
  await buy(purchase).catch(() => {});
  expect(platform.routes().filter((route) => route === add)).toHaveLength(2);
});

it('a payment with an unknown result navigates to the orders and does not block other payments', async () => {
  fakeDevice({
    'PaymentPlugin.pay': () => {
      throw { resultStatus: '8000' };
    },
  });
  // Simulate being offline: the result must still count as unknown, because the payment app may have succeeded.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
  await expect(buy(purchase)).rejects.toMatchObject({ kind: 'silent' });
  expect(go).toHaveBeenCalledWith('main.mineOrder');

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const phone = fakeDevice({ 'PaymentPlugin.pay': () => new Promise(() => {}) });
  const silent = expect(buy({ ...purchase, uid: 3 })).rejects.toMatchObject({ kind: 'silent' });
  await vi.waitFor(() => expect(callsOf(phone, 'PaymentPlugin.pay')).toHaveLength(1));
  document.dispatchEvent(new Event('resume'));
  await vi.advanceTimersByTimeAsync(10_000);
  await silent;
  vi.useRealTimers();
  expect(go).toHaveBeenCalledTimes(2);
});

it('a lost reply to a card activation navigates to the orders', async () => {
  platform.answers.delete(activate);
  await expect(buy(purchase, { cardID: 'c', password: 'p' })).rejects.toMatchObject({ kind: 'silent' });
  expect(go).toHaveBeenCalledWith('main.mineOrder');
});

it('stops at the first request that fails', async () => {
  platform.answer(sign, { data: null });
  await expect(buy(purchase)).rejects.toThrow('获取订单信息失败');
  platform.answer(add, { data: null });
  await expect(buy(purchase)).rejects.toThrow('获取订单信息失败');
  platform.answer(add, { data: { orderID: 1 } });
  platform.answer(submit, { status: 1, msg: '课程已下架' });
  await expect(buy(purchase)).rejects.toThrow('课程已下架');
  expect(platform.routes()).toEqual([add, submit, sign, add, add, submit]);
});
