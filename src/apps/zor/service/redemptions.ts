import { dataOf, listOf, maybeNumber, number, requestSV, shape, text } from '@/core/requests';

const redemption = shape({
  title: text,
  activeTime: maybeNumber,
  validity: number,
  cardTypeID: number,
  startTime: maybeNumber,
  endTime: maybeNumber,
});
export const redemptionList = shape({ list: listOf(redemption) });

export const getRedemptions = async (schoolTypeID: number, start: number, len: number) =>
  dataOf(redemptionList, await requestSV.jsonp('order/syncWeikeConvertRecord', { schoolTypeID, start, len })).list;
