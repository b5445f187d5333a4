import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import { buyMembership, isMember } from './buyMembership';

const membership = { id: 61, type: 6, name: '会员', price: 9900 };
const isWanted = () => true;
const parent = { uid: 1, utype: 3, bvssk: 'school', children: [{ uid: 2, bvinfo: { uid: 5 } }] };
const account = (isvip: number) => ({ ssk: 'own', data: { ...parent, isvip } });

let orders: number;
beforeEach(() => {
  fakeNavigation();
  orders = 0;
  useProfile().pupil = pupil;
  useUser().loginEnd(account(0));
  platform.answer('tsapi/user/signinBySsk', account(0));
  platform.answer('dsapi/pay/addOrder', () => ({ data: { order: { id: ++orders } } }));
  platform.answer('dsapi/pay/paySubmit');
});

const failing = (resultStatus: number) => fakeDevice({ 'PaymentPlugin.payTrade': () => { throw { resultStatus }; } });

it('opens the payment app with the order, and makes the account a member', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  expect(await buyMembership(membership, isWanted)).toBe(true);
  expect(callsOf(phone, 'PaymentPlugin.payTrade')).toEqual([[{ tradeNo: 1, tradeName: '会员', detail: '会员', price: 99 }]]);
  expect(isMember()).toBe(true);
  // The account buys, not the child whose questions are looked at.
  expect(platform.calls.find(({ route }) => route === 'dsapi/pay/addOrder')!.params).toEqual(expect.not.objectContaining({ uid: expect.anything() }));
});

it('goes on with the same order when nobody knows how its payment ended, or the user turned back', async () => {
  failing(8000);
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  const phone = failing(6001);
  expect(await buyMembership(membership, isWanted)).toBe(false);
  expect([orders, callsOf(phone, 'PaymentPlugin.payTrade')[0]]).toMatchObject([1, [{ tradeNo: 1 }]]);
});

it('pays nothing once the platform knows of a payment', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  platform.answer('tsapi/user/signinBySsk', account(1));
  expect(await buyMembership(membership, isWanted)).toBe(true);
  expect([orders, callsOf(phone, 'PaymentPlugin.payTrade')]).toEqual([0, []]);
});

it('begins anew with an order that the platform no longer takes', async () => {
  failing(6001);
  await buyMembership(membership, isWanted);
  platform.answer('dsapi/pay/paySubmit', { status: 1, msg: '订单已过期' });
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ msg: '订单提交失败!' });
  platform.answer('dsapi/pay/paySubmit');
  await buyMembership(membership, isWanted);
  expect(orders).toBe(2);
});

it('does not pay again by itself for an order that is paid before the membership has begun', async () => {
  const other = { ...membership, id: 62 };
  failing(8000);
  await expect(buyMembership(other, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  // Turning back from a second try says nothing about the first.
  failing(6001);
  await buyMembership(other, isWanted);
  platform.answer('dsapi/pay/paySubmit', { status: 1, msg: '订单已支付' });
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  const confirm = vi.spyOn(usePrompt(), 'confirm').mockResolvedValue(false);
  for (let tries = 0; tries < 2; tries++) await expect(buyMembership(other, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  expect([confirm.mock.calls.length, orders, callsOf(phone, 'PaymentPlugin.payTrade')]).toEqual([2, 1, []]);

  confirm.mockImplementation(async () => {
    platform.answer('dsapi/pay/paySubmit');
    return true;
  });
  expect([await buyMembership(other, isWanted), orders]).toEqual([true, 2]);
});
