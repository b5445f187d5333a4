import { at, day } from './time';

interface PriceOption {
  id: number;
  name: string;
  cny: number;
  coin: number;
  period: number;
}

interface Product {
  id: number;
  name: string;
  /** The kind of goods: the `goodsTypeID` of the product's shelf. */
  type: number;
  cny: number;
  priceServices: PriceOption[];
}

/** A kind of goods: the service that it unlocks, its coupon (`offerCny`) and its products. */
interface Shelf {
  goodsTypeID: number;
  serviceID: number;
  offerCny: number;
  /** The course's name in the platform's course flags. Absent for the membership. */
  course?: string;
  /** The product id used to join the course for free. */
  joinID?: number;
  products: Product[];
}

const plan = (id: number, name: string, yuan: number, period: number): PriceOption => ({
  id,
  name,
  cny: yuan * 100,
  coin: yuan,
  period,
});

export const shelves: Shelf[] = [
  {
    goodsTypeID: 10,
    serviceID: 27,
    offerCny: 5000,
    course: 'scoreCourse',
    joinID: 120,
    products: [
      { id: 1001, name: '高考数学总复习课程（一年）', type: 10, cny: 299800, priceServices: [] },
      { id: 1002, name: '高考数学总复习课程（含品牌管控学习机与全套教材）', type: 10, cny: 499800, priceServices: [] },
    ],
  },
  {
    goodsTypeID: 2,
    serviceID: 23,
    offerCny: 0,
    course: 'mathClearance',
    joinID: 118,
    products: [{ id: 201, name: 'Querlo.赢 数学通关课程', type: 2, cny: 99800, priceServices: [] }],
  },
  {
    goodsTypeID: 7,
    serviceID: 26,
    offerCny: 0,
    course: 'syncCourse',
    joinID: 119,
    products: [
      {
        id: 701,
        name: '同步教材课程',
        type: 7,
        cny: 3000,
        priceServices: [plan(1, '月卡', 30, 30), plan(2, '半年卡', 150, 180), plan(3, '年卡', 268, 365)],
      },
    ],
  },
  {
    goodsTypeID: 17,
    serviceID: 35,
    offerCny: 0,
    products: [{ id: 1701, name: '365VIP服务', type: 17, cny: 36500, priceServices: [plan(4, '年卡', 365, 365)] }],
  },
];

/** The service plans that svapp sells to pupils, for money or coins. Amounts are in fen. */
export const servicePlans = [
  { id: 5001, name: '数学服务计划（季度）', text: '90天全部课程', days: 90, cny: 29900, coin: 29900, post: 0 },
  { id: 5002, name: '数学服务计划（一年）', text: '365天全部课程', days: 365, cny: 99800, coin: 99800, post: 0 },
  {
    id: 5003,
    name: '数学服务计划（一年，含全套教材）',
    text: '365天全部课程，教材邮寄到家',
    days: 365,
    cny: 119850,
    coin: 119850,
    post: 1,
  },
];

/** Creates the initial history of a pupil's coins, the latest change first. */
export const coinChanges = () => [
  { title: '连续学习7天奖励', coin: 1550, create: at(-3, '19:20') },
  { title: '兑换课程微课', coin: -5000, create: at(-12, '18:02') },
  { title: '新用户赠送', coin: 40000, create: at(-40, '20:15') },
];

export const shelfOf = (type: number) => shelves.find(({ goodsTypeID }) => goodsTypeID === type)!;

/** Prepaid cards, each good for one order of any course. */
export const courseCards = () =>
  ['MV20260001', 'MV20260002', 'MV20260003'].map((cardID) => ({ cardID, password: '888888', isUsed: false }));

export interface Order {
  orderID: number;
  orderIDStr: string;
  parent: number;
  child: number;
  type: number;
  name: string;
  cnyTotal: number;
  offerCny: number;
  payModeID?: number;
  payTradeID?: string;
  /** For a textbook course: the course's id. `period` is then the number of days bought. */
  teachCourseID?: number;
  period?: number;
  /** For a service plan: its duration in days. */
  days?: number;
  coinTotal?: number;
  post?: number;
  /** The time of payment. Absent until the order is paid. */
  payFinishTime?: number;
}

const paid = (orderID: number, child: number, type: number, payFinishTime: number, card?: string): Order => {
  const {
    offerCny,
    products: [product],
  } = shelfOf(type);
  return {
    orderID,
    orderIDStr: `DD${payFinishTime}`,
    parent: 1001,
    child,
    type,
    name: product!.name,
    cnyTotal: product!.cny,
    offerCny,
    payFinishTime,
    payModeID: card ? 6 : 1,
    payTradeID: card,
  };
};

/** Creates the initial orders, the latest first. */
export const orders = (): Order[] => [
  paid(3, 2001, 17, at(-20, '15:05')),
  paid(2, 2001, 2, at(-64, '20:41'), 'MV20250871'),
  paid(1, 2001, 7, Date.now() - 210 * day),
];
