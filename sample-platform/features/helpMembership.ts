/*
 * Sells one yearly membership and tells other code, through `hasHelp`, whether an account has paid
 * for it. An order is created unpaid by `addOrder`, checked by `paySubmit` and marked as paid by
 * `pay/notifyHelp`. These steps share the order list that the school keeps under `helpOrders`.
 */
import type { demoVideos, membershipList, newOrder } from '@/apps/zor/helpMembership/api';
import type { School } from '../school/school';
import type { Reply, Routes } from '../types';

const offered = { id: 61, type: 6, name: '解题帮助会员（一年）', price: 9900 };

interface HelpOrder {
  id: number;
  account: number;
  isPaid: boolean;
}

const ordersOf = (school: School) => school.feature('helpOrders', (): HelpOrder[] => []);

/** True if the account has paid for the membership that unlocks help with questions. */
export const hasHelp = (school: School, account: number) =>
  ordersOf(school).some((one) => one.account === account && one.isPaid);

export const routes: Routes = {
  'dsapi/pay/viplist': { for: 'account', answer: (): Reply<typeof membershipList> => ({ data: { list: [offered] } }) },

  'dsapi/pay/addOrder': {
    for: 'account',
    answer({ school, asker, params }): Reply<typeof newOrder> {
      // Both id and price must match the current offer, so a client showing an old price gets an
      // error and no order.
      if (Number(params.id) !== offered.id || Number(params.price) !== offered.price)
        return { status: 1, msg: '会员信息已变更' };
      const orders = ordersOf(school);
      // Orders are only appended here, so the length gives unused ids: 7001, then 7002.
      const id = 7001 + orders.length;
      orders.push({ id, account: asker, isPaid: false });
      return { data: { order: { id } } };
    },
  },

  'dsapi/pay/paySubmit': {
    for: 'account',
    answer({ school, asker, params }) {
      const order = ordersOf(school).find(({ id, account }) => id === Number(params.id) && account === asker);
      // Submitting doesn't mark the order as paid; another account's order is reported as not
      // found.
      return order && !order.isPaid ? {} : { status: 1, msg: order ? '订单已支付' : '订单不存在' };
    },
  },

  /** The payment service's callback for a paid order. */
  'pay/notifyHelp': {
    for: 'nobody',
    answer({ school, params }) {
      const order = ordersOf(school).find(({ id }) => id === Number(params.tradeNo));
      // A repeated callback changes nothing more, and an unknown number is ignored.
      if (order) order.isPaid = true;
      return {};
    },
  },

  'dsapi/system/getDemoVideo': {
    for: 'account',
    answer: (): Reply<typeof demoVideos> => ({
      data: {
        video: ['解题思路微课', '解题过程微课', '相关微课推荐'].map((title) => ({
          title,
          url: '{origin}/files/lesson.mp4',
        })),
      },
    }),
  },
};
