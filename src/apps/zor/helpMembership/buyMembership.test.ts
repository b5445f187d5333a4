import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useAppProfile } from '@/core/profile';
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
  useAppProfile().pupil = pupil;
  useUser().loginEnd(account(0));
  platform.answer('tsapi/user/signinBySsk', account(0));
  platform.answer('dsapi/pay/addOrder', () => ({ data: { order: { id: ++orders } } }));
  platform.answer('dsapi/pay/paySubmit');
});

const failing = (resultStatus: number) =>
  fakeDevice({
    'PaymentPlugin.payTrade': () => {
      throw { resultStatus };
    },
  });

it('opens the payment app with the order, and makes the account a member', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  expect(await buyMembership(membership, isWanted)).toBe(true);
  expect(callsOf(phone, 'PaymentPlugin.payTrade')).toEqual([
    [{ tradeNo: 1, tradeName: '会员', detail: '会员', price: 99 }],
  ]);
  expect(isMember()).toBe(true);
  // The order is for the signed-in account, not for the selected child.
  expect(platform.calls.find(({ route }) => route === 'dsapi/pay/addOrder')!.params).toEqual(
    expect.not.objectContaining({ uid: expect.anything() }),
  );
});

/** Taps a button of the dialog that appears after a payment with an unknown outcome. */
async function answer(text: string) {
  await vi.waitFor(() => expect(usePrompt().dialogs.at(-1)?.title).toBe('上次的结果未知'));
  const question = usePrompt().dialogs.at(-1)!;
  question.tap(question.buttons.find((button) => button.text === text)!);
}

it('reuses the order after a cancelled payment, and after an unknown outcome if the user confirms', async () => {
  failing(6001);
  expect(await buyMembership(membership, isWanted)).toBe(false);
  failing(8000);
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  const phone = failing(6001);
  const again = buyMembership(membership, isWanted);
  await answer('仍要继续');
  expect([await again, orders, callsOf(phone, 'PaymentPlugin.payTrade')[0]]).toMatchObject([
    false,
    1,
    [{ tradeNo: 1 }],
  ]);
});

it('makes the account a member after a payment with an unknown outcome, if the platform has received it', async () => {
  fakeDevice({
    'PaymentPlugin.payTrade': () => {
      platform.answer('tsapi/user/signinBySsk', account(1));
      throw { resultStatus: 8000 };
    },
  });
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  await vi.waitFor(() => expect(isMember()).toBe(true));
});

it('does not pay if the account is already a member', async () => {
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  platform.answer('tsapi/user/signinBySsk', account(1));
  expect(await buyMembership(membership, isWanted)).toBe(true);
  expect([orders, callsOf(phone, 'PaymentPlugin.payTrade')]).toEqual([0, []]);
});

it('places a new order if the platform rejects the stored one', async () => {
  failing(6001);
  await buyMembership(membership, isWanted);
  platform.answer('dsapi/pay/paySubmit', ({ params }) => (params.id === '1' ? { status: 1, msg: '订单已过期' } : {}));
  await buyMembership(membership, isWanted);
  expect(orders).toBe(2);
  platform.answer('dsapi/pay/paySubmit', { status: 1, msg: '暂停销售' });
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ msg: '订单提交失败!' });
});

it('asks before paying again if the order is paid but the membership has not started yet', async () => {
  failing(8000);
  await expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  platform.answer('dsapi/pay/paySubmit', ({ params }) => (params.id === '1' ? { status: 1, msg: '订单已支付' } : {}));
  const phone = fakeDevice({ 'PaymentPlugin.payTrade': () => undefined });
  const refused = expect(buyMembership(membership, isWanted)).rejects.toMatchObject({ kind: 'silent' });
  await answer('知道了');
  await refused;
  expect(callsOf(phone, 'PaymentPlugin.payTrade')).toEqual([]);

  const wanted = buyMembership(membership, isWanted);
  await answer('仍要继续');
  expect(await wanted).toBe(true);
});
