/*
 * Answers the wallet, payout and invitation requests of the sample platform. Handlers fetch the
 * asker's purse, which lives in the current school's feature store, and either return a page of
 * one of its lists or change it in place, so a saved account or withdrawal shows up in the next
 * list request. A withdrawal needs an account saved beforehand and enough balance. The invitation
 * page is separate: it reads fixed counts by uid and leaves the purse alone.
 */
import type { shareRecord } from '@/features/account/invitation/api';
import type {
  balanceReply,
  changeList,
  changeReply,
  payoutAccount,
  payoutAccountList,
  rewardList,
  withdrawalList,
  withdrawalReply,
} from '@/features/money/wallet/api';
import { digestOf } from '../school/accounts';
import { balanceOf, book, invited, newPurse, purses, type Purse } from '../school/purses';
import type { Call, Reply, Routes } from '../types';
import { accountOf } from './account';

/**
 * The first request of an asker stores a new purse. Later calls return that same object, so
 * changes made through it persist.
 */
function purseOf({ school, asker }: Call): Purse {
  const all = school.feature('purses', purses);
  return (all[asker] ??= newPurse());
}

/**
 * Parameters arrive as text, hence the conversion: start "20" and length "10" give rows 20 to 29.
 * If either is missing, the end becomes NaN and the page is empty.
 */
const pageOf = <Row>(rows: Row[], start: unknown, length: unknown) =>
  rows.slice(Number(start), Number(start) + Number(length));

export const routes: Routes = {
  'selvo/withdraw/getMyBrokerageBaseInfo': {
    for: 'account',
    answer: (call): Reply<typeof balanceReply> => ({ data: { myBrokerage: balanceOf(purseOf(call)) } }),
  },

  'selvo/withdraw/getSerialLogList': {
    for: 'account',
    answer: (call): Reply<typeof changeList> => ({
      data: { list: pageOf(purseOf(call).changes, call.params.offset, call.params.limit) },
    }),
  },

  'selvo/withdraw/getSerialLogDetail': {
    for: 'account',
    answer(call): Reply<typeof changeReply> {
      // A missing or non-numeric id becomes NaN, which equals nothing, and so ends in the error
      // reply.
      const change = purseOf(call).changes.find(({ id }) => id === Number(call.params.id));
      return change ? { data: change } : { status: 1, msg: '没有找到这条明细' };
    },
  },

  'selvo/message/listSvMsg': {
    for: 'account',
    // Unlike the other lists here, this one is paged with `start` and `len`.
    answer: (call): Reply<typeof rewardList> => ({
      data: { list: pageOf(purseOf(call).rewards, call.params.start, call.params.len) },
    }),
  },

  'selvo/withdraw/getMyAccountList': {
    for: 'account',
    answer: (call): Reply<typeof payoutAccountList> => ({
      data: { list: pageOf(purseOf(call).accounts, call.params.offset, call.params.limit) },
    }),
  },

  'selvo/withdraw/saveAccount': {
    for: 'account',
    answer(call): Reply<typeof payoutAccount> {
      const { accountTypeID, accountName, account, subTypeID, bank } = call.params;
      const { accounts } = purseOf(call);
      // The id is the list length plus one, so a third account gets 3. This stays unique only
      // while accounts are never removed.
      const saved = {
        accountID: accounts.length + 1,
        accountTypeID: Number(accountTypeID),
        accountName,
        account,
        subTypeID,
        bank,
        unionSubType: bank || '支付宝',
      };
      // The newest account comes first, so find accounts by id, not by position.
      accounts.unshift(saved);
      return { data: saved };
    },
  },

  'selvo|tsapi/user/verifyPwd': {
    for: 'account',
    answer(call) {
      // The client sends a digest, which is compared as it stands. The empty reply on success gets
      // status 0 when the platform sends it.
      const isRight = digestOf(accountOf(call)) === call.params.pwd;
      return isRight ? {} : { status: 1, msg: '密码错误，请重新输入' };
    },
  },

  'selvo/withdraw/saveBrokerage': {
    for: 'account',
    answer(call): Reply<typeof withdrawalReply> {
      const purse = purseOf(call);
      const money = Number(call.params.cny);
      const account = purse.accounts.find(({ accountID }) => accountID === Number(call.params.accountID));
      if (!account) return { status: 1, msg: '提现账户不存在' };
      // The negated comparison also catches NaN from a missing or malformed amount. With a balance
      // of 50, "50" passes and "60" is refused. Both checks precede the booking, so a refusal
      // changes nothing.
      if (!(money > 0) || money > balanceOf(purse)) return { status: 1, msg: '账户余额不足' };
      // One timestamp ties together the booking, the withdrawal record and the reply.
      const date = Date.now();
      book(purse, 1, money, date);
      purse.withdrawals.unshift({
        status: 0,
        money,
        account: account.account,
        unionSubType: account.unionSubType,
        create: date,
      });
      return { data: { date, money } };
    },
  },

  'selvo/withdraw/getMyApproveRecordList': {
    for: 'account',
    answer: (call): Reply<typeof withdrawalList> => ({
      data: { list: pageOf(purseOf(call).withdrawals, call.params.offset, call.params.limit) },
    }),
  },

  'selvo/user/myShare': {
    for: 'account',
    answer(call): Reply<typeof shareRecord> {
      const { uid, name } = accountOf(call);
      const none = { direct: 0, indirect: 0 };
      // The cast allows a lookup with any uid; people without an entry get zero counts.
      const { registered, bought } = (invited as Record<number, (typeof invited)[1001]>)[uid] ?? {
        registered: none,
        bought: none,
      };
      const split = ({ direct, indirect }: typeof none) => ({ immediateTotal: direct, indirectTotal: indirect });
      // With 3 direct and 2 indirect sign-ups, `registerTotal` is 5 and `registerTotalArr` holds 3
      // and 2.
      return {
        data: {
          inviteUrl: encodeURIComponent(`${call.origin}/academy/index.php?r=share/invite&uid=${uid}`),
          name,
          registerTotal: registered.direct + registered.indirect,
          courseTotal: bought.direct + bought.indirect,
          registerTotalArr: split(registered),
          courseTotalArr: split(bought),
          fromShareText: '',
          inviteRewardText: '好友注册得 <b>10</b> 贡献值，购买课程最高得 <b>99</b> 贡献值',
          qrCodeText: '好友扫码注册，即与您关联',
          rulesText:
            '<h3>一、如何邀请</h3><p>把您的专属二维码或分享图片发给好友，好友扫码注册即为邀请成功。</p>' +
            '<h3>二、奖励</h3><p>好友注册，您获得10贡献值；好友购买课程，您获得课程金额的10%作为贡献值。</p>' +
            '<h3>三、提现</h3><p>贡献值可申请提现，每周四统一处理。</p>',
          rulesExplained: '同一手机号、同一设备只计一次邀请。',
        },
      };
    },
  },
};
