import {
  dataOf,
  id,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

/** The wallet's balance. In this file, amounts are in fen and dates in milliseconds. */

export const balanceReply = shape({ myBrokerage: number });

const change = { id, typeID: number, money: number, create: number };
export const changeList = shape({ list: listOf(shape(change)) });
export const changeReply = shape({ ...change, orderIDStr: text, currentTotal: number });
export type BalanceChange = Clean<typeof changeReply>;

export const rewardList = shape({ list: listOf(shape({ date: number, title: text, message: text, moneyText: text })) });

export enum PayoutKind {
  alipay = 1,
  bankCard = 2,
}

export const payoutAccount = shape({
  accountID: id,
  accountTypeID: number,
  /** The account holder's name. */
  accountName: text,
  account: text,
  subTypeID: maybeId,
  bank: maybeText,
  /** Display name of the account's type or bank. */
  unionSubType: text,
});
export type PayoutAccount = Clean<typeof payoutAccount>;
export type NewPayoutAccount = Pick<PayoutAccount, 'accountTypeID' | 'accountName' | 'account' | 'subTypeID' | 'bank'>;

export const payoutAccountList = shape({ list: listOf(payoutAccount) });

export enum WithdrawalStatus {
  pending,
  paid,
  failed,
}

export const withdrawalReply = shape({ date: number, money: number });
export type Withdrawal = Clean<typeof withdrawalReply>;

export const withdrawalList = shape({
  list: listOf(
    shape({ status: number, money: number, account: text, unionSubType: text, create: maybeNumber, moneyText: text }),
  ),
});

const rewardMessages = { catalogID: 1, typeID: 108 };

export const getBalance = async () =>
  dataOf(balanceReply, await requestSV.jsonp('withdraw/getMyBrokerageBaseInfo')).myBrokerage;

export const getChanges = async (offset: number, limit: number) =>
  dataOf(changeList, await requestSV.jsonp('withdraw/getSerialLogList', { offset, limit })).list;

export const getChange = async (changeID?: ID) =>
  dataOf(changeReply, await requestSV.jsonp('withdraw/getSerialLogDetail', { id: changeID }));

export const getRewards = async (start: number, len: number) =>
  dataOf(rewardList, await requestSV.jsonp('message/listSvMsg', { ...rewardMessages, start, len })).list;

export const getPayoutAccounts = async (offset: number, limit: number) =>
  dataOf(payoutAccountList, await requestSV.jsonp('withdraw/getMyAccountList', { limit, offset })).list;

/** Adds a payout account. If an identical one exists, e.g. from an attempt whose reply was lost, returns that one instead. */
export async function savePayoutAccount(account: NewPayoutAccount) {
  const isSame = (one: PayoutAccount) =>
    one.accountTypeID === account.accountTypeID &&
    (['account', 'accountName', 'bank'] as const).every((field) => (one[field] ?? '') === (account[field] ?? ''));
  return (
    (await getPayoutAccounts(0, 50)).find(isSame) ??
    dataOf(payoutAccount, await requestSV.jsonp('withdraw/saveAccount', account))
  );
}

export const requestWithdrawal = async (accountID: ID, cny: number) =>
  dataOf(withdrawalReply, await requestSV.jsonp('withdraw/saveBrokerage', { accountID, cny }));

export const getWithdrawals = async (offset: number, limit: number) =>
  dataOf(withdrawalList, await requestSV.jsonp('withdraw/getMyApproveRecordList', { limit, offset })).list;
