/*
 * Sells courses and service plans, from the product lists to the unlocked course. addOrder stores
 * an unpaid order, and coins, the payment callback or a course card then pay it. All three ways
 * end in finish, which records the payment and extends the child's access. Orders share one list
 * per school, while coins are a list of changes per account whose sum is the balance. Amounts in
 * cny are in hundredths of a yuan.
 */
import type {
  coinBalance,
  coinList,
  newCoupon,
  planList,
  planOrder,
  submittedOrder,
  newOrder,
} from '@/apps/svapp/plans/api';
import type { couponReply } from '@/features/money/coupon/coupon';
import type { orderList, orderRecord } from '@/features/money/orders/api';
import type { freeMonth } from '@/features/money/membership/api';
import type { newOrder as newOrderOfCheckout, signedOrder } from '@/features/money/checkout/buy';
import type { postAddress } from '@/core/session/records';
import type { productList } from '@/features/money/checkout/products';
import type { teacherList } from '@/features/money/courseOffer/api';
import { pupilNamed } from '../school/accounts';
import { boughtOf, extend, learningOf, serviceOf } from '../school/learning';
import { coinChanges, courseCards, orders, servicePlans, shelfOf, shelves, type Order } from '../school/shop';
import { prolong, studyOf } from '../school/textbookCourse';
import { day } from '../school/time';
import type { Call, Reply, Routes } from '../types';
import { accountOf, parentOf, stages } from './account';
import { areaName } from './places';

const ordersOf = ({ school }: Call) => school.feature('orders', orders);
/**
 * Accepts either the numeric or the text id. A missing orderID becomes NaN, which equals no id, so
 * the text id then decides.
 */
const orderOf = (call: Call) =>
  ordersOf(call).find(
    ({ orderID, orderIDStr }) => orderID === Number(call.params.orderID) || orderIDStr === call.params.orderStrID,
  );

const unknownOrder = { status: 1, msg: '订单不存在' };

/** Returns the uid of the pupil that an order is for. Returns undefined unless that pupil is the caller or one of the caller's children. */
function buyerOf(call: Call, number: unknown) {
  // A caller who isn't a parent has no children to add, so only their own uid can match.
  const pupil = pupilNamed(call, number);
  return [call.asker, ...(parentOf(call)?.children ?? [])].find((uid) => uid === pupil);
}

/**
 * Keeps the list free of duplicates: push runs only if the name isn't there yet.
 */
const add = (list: string[], name: string) => list.includes(name) || list.push(name);

const coinsOf = ({ school, asker }: Call) => school.feature(`coins-${asker}`, coinChanges);
/**
 * Spending is stored as a negative change, so 8000 earned and 3000 spent give 5000.
 */
const balanceOf = (call: Call) => coinsOf(call).reduce((sum, { coin }) => sum + coin, 0);

/** Marks an order as paid and unlocks what was bought for the child. */
function finish(call: Call, order: Order, payment: Pick<Order, 'payModeID' | 'payTradeID'>) {
  // Changes the stored order itself. payFinishTime is what marks an order as paid for appPay and
  // buyRecord.
  Object.assign(order, payment, { payFinishTime: Date.now() });
  // Access goes to the child of the order, who may not be the one paying.
  const learning = learningOf(call.school.learning, order.child);
  if (order.days) extend(learning, order.days);
  const { course } = shelfOf(order.type);
  extend(learning, order.days ?? 365, course);
  // The remaining steps apply only to order types whose shelf has a course.
  if (!course) return;
  add(learning.joined, course);
  // An order placed without a teachCourseID holds NaN here, which matches no textbook course, so
  // nothing is prolonged.
  const opened = studyOf(call.school, order.child).courses.find(({ id }) => id === order.teachCourseID);
  if (opened) prolong(opened, order.period ?? 365);
}

/**
 * Builds the record of an order for the lists and the detail page. An order of 19900 with 2000 off
 * gives a payMoney of 17900. A payment mode other than 2 or 6, or none yet, is named 支付宝. The end
 * is 365 days after payment, and stays undefined while the order is unpaid.
 */
const recordOf = (
  { school }: Call,
  { orderID, orderIDStr, type, parent, child, name, cnyTotal, offerCny, payModeID, payTradeID, payFinishTime }: Order,
) => ({
  orderID,
  orderIDStr,
  type,
  user: school.parents.find(({ uid }) => uid === parent)?.name,
  item: [{ name }],
  cnyTotal,
  payModeID,
  payMoney: cnyTotal - offerCny,
  payTradeID,
  payFinishTime,
  payModeName: { 2: '金币', 6: '课程卡' }[payModeID ?? 0] ?? '支付宝',
  schoolType: stages[school.children.find(({ uid }) => uid === child)?.schoolTypeID ?? 0],
  validity: 1,
  cardTypeID: 0,
  startTime: payFinishTime,
  endTime: payFinishTime && payFinishTime + 365 * day,
});

export const routes: Routes = {
  'selvo/order/getCourseProducts': {
    for: 'anybody',
    answer({ params }): Reply<typeof productList> {
      // Without parameters, return the score-raising course.
      const { goodsTypeID: kind = 10, serviceID: service = 27 } = params;
      const shelf = shelves.find(
        ({ goodsTypeID, serviceID }) => goodsTypeID === Number(kind) && serviceID === Number(service),
      );
      // An unknown combination gives an empty list without a discount, not an error.
      return { data: { list: shelf?.products ?? [], offerCny: shelf?.offerCny ?? 0 } };
    },
  },

  'selvo/order/pushApplyPurchaseMsg': {
    for: 'pupil',
    // Only checks that a parent is linked to the pupil. Nothing is stored here.
    answer: ({ school, asker }) =>
      school.parents.some(({ children }) => children.includes(asker))
        ? { msg: '家长可以在MarevoAPP的系统消息中查看' }
        : { status: 1, msg: '您还没有绑定家长账号' },
  },

  'selvo/order/addOrder': {
    for: 'account',
    answer(call): Reply<typeof newOrder> & Reply<typeof newOrderOfCheckout> {
      // The defaults let a request without data or items reach the check below, which rejects it,
      // instead of failing while it is unpacked.
      const { uid, item: [item] = [] } = call.params.data ?? {};
      // If the item's id is not a product's, it is a price option of a textbook course (type 7).
      const shelf = shelves.find(({ products }) => products.some(({ id }) => id === Number(item?.id))) ?? shelfOf(7);
      const child = buyerOf(call, uid);
      if (!item || !child) return { status: 1, msg: '订单信息不完整' };
      const all = ordersOf(call);
      // Service plans are recognized by the item's id. For them, the values from servicePlans
      // replace the type, name and prices set from the item, so that spread must stay last in the
      // order.
      const plan = servicePlans.find(({ id }) => id === Number(item.id));
      // Numbers orders by the list's length, so the fourth order gets 4. This is unique only as
      // long as orders are never removed.
      const orderID = all.length + 1;
      // A missing or zero period is stored as undefined because finish falls back to 365 with ??,
      // which would let 0 or NaN through.
      const order: Order = {
        orderID,
        orderIDStr: `DD${Date.now()}${orderID}`,
        parent: call.asker,
        child,
        type: shelf.goodsTypeID,
        name: item.name,
        cnyTotal: Number(item.cny),
        offerCny: shelf.offerCny,
        teachCourseID: Number(call.params.teachCourseID),
        period: Number(item.period) || undefined,
        ...(plan && {
          type: 2,
          name: plan.name,
          cnyTotal: plan.cny,
          offerCny: 0,
          days: plan.days,
          coinTotal: plan.coin,
          post: plan.post,
        }),
      };
      // New orders go to the front, so buyRecord lists them before older ones.
      all.unshift(order);
      return { data: { orderID, orderIDStr: order.orderIDStr } };
    },
  },

  'selvo/order/submit': {
    for: 'account',
    answer(call): Reply<typeof submittedOrder> {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      const { orderID, orderIDStr, cnyTotal, offerCny } = order;
      const paytype = Number(call.params.paytype);
      // Only payment type 3 counts the coin balance: a price of 30000 with 2000 off and 5000 coins
      // leaves 23000 to pay. This route works out the amount without changing the order or the
      // coins.
      const inCoins = paytype === 3 ? balanceOf(call) : 0;
      return { data: { paytype, orderID, orderIDStr, payCny: cnyTotal - offerCny - inCoins } };
    },
  },

  'selvo/order/vipList': {
    for: 'pupil',
    // Type 2 is also the type that addOrder gives to an order for a plan.
    answer: (): Reply<typeof planList> => ({
      data: {
        list: servicePlans.map(({ id, name, text, cny, coin }) => ({ id, type: 2, coin, binding: 0, name, text, cny })),
      },
    }),
  },

  'selvo/order/addCoupon': {
    for: 'pupil',
    answer(call): Reply<typeof newCoupon> {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      if (call.params.couponCode !== 'MAREVO20') return { status: 1, msg: '优惠码无效或已过期' };
      // Replaces the order's discount and doesn't add to it, so entering the code again still
      // gives 2000. Later steps read it from the order: submit, appPay and the payment link all
      // subtract it.
      order.offerCny = 2000;
      return { data: { couponInfo: { couponMapID: 1, name: '新学期优惠券', cny: order.offerCny } } };
    },
  },

  /** Pays an order with coins. */
  'selvo/order/appPay': {
    for: 'pupil',
    answer(call) {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      // The discount counts in coins too: a plan of 5000 coins with the coupon costs 3000.
      const price = (order.coinTotal ?? 0) - order.offerCny;
      if (balanceOf(call) < price) return { status: 1, msg: '金币不足' };
      // A repeated request for a paid order ends here with success, so the coins aren't taken
      // twice and the access isn't extended twice.
      if (order.payFinishTime) return {};
      // The payment is entered as a change, which lowers the sum in balanceOf and also shows in
      // coinDetail.
      coinsOf(call).unshift({ title: order.name, coin: -price, create: Date.now() });
      finish(call, order, { payModeID: 2 });
      return {};
    },
  },

  'selvo/user/coin': {
    for: 'pupil',
    answer: (call): Reply<typeof coinBalance> => ({ data: { coin: balanceOf(call) } }),
  },
  'selvo/order/coinDetail': {
    for: 'pupil',
    answer: (call): Reply<typeof coinList> => ({ data: { list: coinsOf(call) } }),
  },

  'selvo/order/getAppAlipaySign': {
    for: 'account',
    answer(call): Reply<typeof signedOrder> {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      // Converts to yuan for the payment service: 19900 with 2000 off becomes 179.
      return {
        data: { urlParams: `orderID=${order.orderID}&total_amount=${(order.cnyTotal - order.offerCny) / 100}` },
      };
    },
  },

  /** The payment service's callback for a paid order. */
  'pay/notifyCourse': {
    for: 'nobody',
    // Works without the asker, since orderOf and finish use only the school and the parameters.
    // Keep it so when changing finish.
    answer(call) {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      finish(call, order, { payModeID: 1 });
      return {};
    },
  },

  'selvo/order/activationCourse': {
    for: 'account',
    answer(call) {
      const order = orderOf(call);
      const { cardID, password } = call.params;
      // Number and password must both match. The cards are kept with the school, so a card marked
      // as used stays used for later requests.
      const card = call.school
        .feature('courseCards', courseCards)
        .find((one) => one.cardID === cardID && one.password === password);
      if (!order) return unknownOrder;
      if (!card) return { status: 1, msg: '课程卡号或密码错误' };
      if (card.isUsed) return { status: 1, msg: '该课程卡已被使用' };
      // Set only after the order and the card have passed their checks, so a rejected request
      // doesn't use up the card.
      card.isUsed = true;
      // The card's number serves as the trade number in the order's record.
      finish(call, order, { payModeID: 6, payTradeID: cardID });
      return {};
    },
  },

  'selvo/order/buyRecord': {
    for: 'account',
    answer(call): Reply<typeof orderList> {
      const { start, len } = call.params;
      // zor requests the membership's orders as type 18, but they are stored as type 17.
      const type = call.params.type === '18' ? '17' : call.params.type;
      // Lists only paid orders that the caller placed. The type may be a comma-separated list, so
      // '7,17' matches both types, and without one every type matches.
      const mine = ordersOf(call).filter(
        (order) =>
          order.parent === call.asker &&
          order.payFinishTime &&
          (!type || String(type).split(',').includes(String(order.type))),
      );
      // Slices after filtering, so start and len count matching orders: start 10 and len 10 give
      // the eleventh to the twentieth.
      return {
        data: { list: mine.slice(Number(start), Number(start) + Number(len)).map((order) => recordOf(call, order)) },
      };
    },
  },

  /** Returns the status of the pupil's coupon. A pupil gets one by taking a test, and it counts as used once a course is bought. */
  'selvo/order/getMyCourseCoupon': {
    for: 'pupil',
    answer({ school, asker }): Reply<typeof couponReply> {
      const learning = learningOf(school.learning, asker);
      // The evaluations are checked first, so a pupil without one gets 0 even after buying a
      // course. With one, the status is 1 before a purchase and 2 after it.
      const [none, usable, used] = [0, 1, 2];
      return { data: { status: learning.evaluations.length ? (boughtOf(learning).length ? used : usable) : none } };
    },
  },

  'selvo/order/detail': {
    for: 'account',
    answer(call): Reply {
      const order = orderOf(call);
      if (!order) return unknownOrder;
      const record: Reply<typeof orderRecord> = { data: recordOf(call, order) };
      // Only plan orders have days. They get the payment view with the coin balance, and other
      // orders get the plain record.
      if (!order.days) return record;
      // The defaults cover orders without a coin price or a post value, since both are optional.
      const { orderID, type, name, cnyTotal, coinTotal = 0, offerCny, post = 0 } = order;
      const toBePaid: Reply<typeof planOrder> = {
        data: {
          orderID,
          item: [{ name, type }],
          cnyTotal: cnyTotal - offerCny,
          coin: balanceOf(call),
          coinTotal: coinTotal - offerCny,
          post,
        },
      };
      return toBePaid;
    },
  },

  'selvo/user/addPost': {
    for: 'account',
    answer(call): Reply<typeof postAddress> {
      const { id, receiveUser, phone, areaID, address, zipcode } = call.params;
      // An id that was sent is kept, so that the address replaces the saved one. Without a usable
      // id, the current time becomes the id of a new address.
      const saved = {
        id: Number(id) || Date.now(),
        receiveUser,
        phone,
        areaID: Number(areaID),
        areaName: areaName(areaID),
        address,
        zipcode,
      };
      const account = accountOf(call);
      // Drops the address with the same id before appending, so an edited address moves to the end
      // of the list and isn't doubled.
      account.postAddress = [...(account.postAddress ?? []).filter((one) => one.id !== saved.id), saved];
      return { data: saved };
    },
  },

  'selvo/user/joinProduct': {
    for: 'pupil',
    answer({ school, asker, params }) {
      // Shelves are found by joinID here, not by a product's id. Joining adds the course to the
      // pupil's list without extending any access.
      const course = shelves.find(({ joinID }) => joinID === Number(params.itemID))?.course;
      if (!course) return { status: 1, msg: '课程不存在' };
      add(learningOf(school.learning, asker).joined, course);
      return {};
    },
  },

  'selvo/user/getCourseTeachers': {
    for: 'pupil',
    // The order within each row matters, because the map below names the values by position.
    answer: (): Reply<typeof teacherList> => ({
      data: {
        list: [
          ['{origin}/portraits/3102.svg', '何伟', '重点中学高级教师，从教 21 年，高考数学命题研究组成员'],
          ['{origin}/portraits/3002.svg', '李志强', '市级学科带头人，擅长函数与解析几何专题'],
          ['{origin}/portraits/3202.svg', '马俊', '青年名师，课堂生动，深受学生喜爱'],
        ].map(([portrait, realName, userIntro]) => ({ portrait, realName, userIntro })),
      },
    }),
  },

  'selvo/order/checkFree365': {
    for: 'pupil',
    // Status 1 means that the free month is available. It is the same condition under which
    // activationTrevinCourse grants it: a service status of 0.
    answer: ({ school, asker }): Reply<typeof freeMonth> => ({
      data: { status: Number(serviceOf(learningOf(school.learning, asker)).status === 0) },
    }),
  },

  'selvo/order/activationTrevinCourse': {
    for: 'account',
    answer(call) {
      // Without a uid the caller activates it for themselves. With one, buyerOf limits it to the
      // caller and their children.
      const child = call.params.uid ? buyerOf(call, call.params.uid) : call.asker;
      if (!child) return { status: 1, msg: '孩子未关联' };
      const learning = learningOf(call.school.learning, child);
      if (serviceOf(learning).status) return { status: 1, msg: '您已领取过免费体验' };
      extend(learning, 30);
      return {};
    },
  },
};
