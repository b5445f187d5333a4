import {
  anything,
  dataOf,
  id,
  listOf,
  number,
  shape,
  text,
  type Clean,
  type ID,
  type RequestOptions,
  type RequestService,
  type Shape,
  type Wire,
} from '@/core/requests';

/** The academy's ids for the goods it sells. `joinID` is the item id for joining a course for free. */
export const goods = {
  scoreCourse: { goodsTypeID: 10, serviceID: 27, joinID: 120 },
  mathClearance: { goodsTypeID: 2, serviceID: 23, joinID: 118 },
  syncCourse: { goodsTypeID: 7, serviceID: 26, joinID: 119 },
  membership: { goodsTypeID: 17, serviceID: 35 },
};
export type GoodsName = keyof typeof goods;
export type CourseName = Exclude<GoodsName, 'membership'>;

/** A subscription period with its price: `period` is in days, `cny` in fen and `coin` in yuan. */
const priceOption = shape({
  cny: number,
  coin: number,
  id,
  listcoin: anything,
  listprice: anything,
  name: text,
  period: number,
  periodType: anything,
  type: anything,
});
export type PriceOption = Clean<typeof priceOption>;

const fields = shape({ name: text, cny: number, type: anything, priceServices: listOf(priceOption) });

/** A product on sale. `item` is its raw record, which an order must send back unchanged. */
export type Product = Clean<typeof fields> & { item: unknown };
const product: Shape<Product, Wire<typeof fields>> = (value) => ({ ...fields(value), item: value });

export const productList = shape({ list: listOf(product), offerCny: number });
export type ProductList = Clean<typeof productList>;

export const getProducts = async (
  request: RequestService<'SV_HOST'>,
  name?: GoodsName,
  uid?: ID,
  options?: RequestOptions,
) => {
  const params = name && { uid, goodsTypeID: goods[name].goodsTypeID, serviceID: goods[name].serviceID };
  return dataOf(productList, await request.jsonp('order/getCourseProducts', params, options));
};

/** Returns the amount to pay: the price of the chosen option (or of the product, if it has no options) minus the coupon. */
export const priceOf = (
  product: Product | undefined,
  offerCny: number,
  chosen: PriceOption | undefined = product?.priceServices[0],
) => Math.max(((chosen ?? product)?.cny ?? 0) - offerCny, 0);
