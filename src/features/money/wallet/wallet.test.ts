import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { markSignedIn, sessions } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { turns } from '../../../../tests/turns';
import { getPayoutAccounts, PayoutKind, savePayoutAccount } from './api';
import NewAccountScreen from './NewAccountScreen.vue';
import { newPayoutAccount } from './payoutKinds';
import { amountError, withdraw } from './withdraw';

it.each([
  ['', 10000, '请输入有效金额！'],
  ['0', 10000, '请输入有效金额！'],
  ['0.00', 10000, '请输入有效金额！'],
  ['1e3', 10000, '请输入有效金额！'],
  ['.', 10000, '请输入有效金额！'],
  ['1.155', 10000, '请输入有效金额！'],
  ['100', 10000, ''],
  ['.5', 50, ''],
  ['.51', 50, '提现金额不能大于账户余额'],
  ['100.01', 10000, '提现金额不能大于账户余额'],
])('an amount of "%s" with a balance of %i fen gives the error "%s"', (amount, balance, error) => {
  expect(amountError(amount, balance)).toBe(error);
});

const password = 'selvo/user/verifyPwd';
const request = 'selvo/withdraw/saveBrokerage';

beforeEach(() => {
  fakeNavigation();
  platform.answer(password);
  platform.answer(request, { data: { date: 1, money: 115 } });
});

it('sends the amount in whole fen, rejects a concurrent withdrawal, and allows a later one', async () => {
  const first = withdraw(7, '1.15', 'secret');
  await expect(withdraw(7, '1.15', 'secret')).rejects.toThrow('正在处理，请稍候');
  expect(await first).toEqual({ date: 1, money: 115 });
  expect(platform.routes()).toEqual([password, request]);
  expect(platform.calls[1]!.params).toMatchObject({ accountID: '7', cny: '115' });
  await withdraw(7, '4.35', 'secret');
  expect(platform.calls.at(-1)!.params.cny).toBe('435');
});

it('opens the withdrawal list if the reply is lost', async () => {
  const go = fakeNavigation();
  platform.answers.delete(request);
  await expect(withdraw(7, '1', 'secret')).rejects.toMatchObject({ kind: 'silent' });
  expect(go).toHaveBeenCalledWith('main.withdrawRecord');
  expect(usePrompt().dialogs[0]!.body).toContain('可能已提交');
});

it('allows another withdrawal after an expired session interrupted the first', async () => {
  markSignedIn();
  platform.answer(password, { status: 401 });
  void withdraw(7, '1', 'secret');
  await vi.waitFor(() => expect(sessions.signIn).toBeUndefined());
  platform.answer(password);
  await expect(withdraw(7, '1', 'secret')).resolves.toMatchObject({ money: 115 });
});

it('does not request the withdrawal if the password is wrong', async () => {
  platform.answer(password, { status: 3, msg: '密码错误' });
  await expect(withdraw(7, '1', 'wrong')).rejects.toThrow('密码错误');
  expect(platform.routes()).toEqual([password]);
});

it('a payout account is not duplicated after a lost reply, but another holder or account number adds a new one', async () => {
  const list: object[] = [];
  platform.answer('selvo/withdraw/getMyAccountList', () => ({ data: { list } }));
  platform.answer('selvo/withdraw/saveAccount', ({ params }) => {
    list.unshift({ ...params, accountID: list.length + 1, bank: '' });
    if (list.length === 1) throw Object.assign(new Error('lost'), { httpStatus: 0 });
    return { data: list[0] };
  });
  const account = { accountTypeID: PayoutKind.alipay, accountName: '林晓梅', account: 'lin@example.com' };
  await expect(savePayoutAccount(account)).rejects.toMatchObject({ kind: 'transport' });
  expect(await savePayoutAccount(account)).toMatchObject({ ...account, accountID: 1 });
  expect(await savePayoutAccount({ ...account, accountName: '陈建国' })).toMatchObject({ accountID: 2 });
  expect(await savePayoutAccount({ ...account, account: '13800138000' })).toMatchObject({ accountID: 3 });
  expect(await getPayoutAccounts(0, 10)).toHaveLength(3);
});

it.each([
  ['chooses', 'stays', true, expect.objectContaining({ accountID: 5 })],
  ["doesn't choose", 'leaves', false, undefined],
])('%s a new account for the withdrawal if the user %s while it is saved', async (_what, _does, isVisible, chosen) => {
  fakeNavigation({ back: vi.fn() });
  newPayoutAccount.value = undefined;
  const saved = { accountID: 5, accountTypeID: 1, accountName: '林晓梅', account: 'lin@example.com' };
  platform.answer('selvo/withdraw/getMyAccountList', { data: { list: [saved] } });
  const { root, submit, show, close } = openScreen(NewAccountScreen, { type: '1' });
  for (const [index, text] of [saved.accountName, saved.account].entries()) {
    const field = root.querySelectorAll('input')[index]!;
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  submit();
  show(isVisible);
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  await turns(20);
  expect(newPayoutAccount.value).toEqual(chosen);
  close();
});
