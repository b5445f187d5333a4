import { dataOf, id, listOf, maybeNumber, number, requestSV, shape, text, type Clean, type ID } from '@/core/requests';
import { toDate } from '@/core/text/time';

const ask = (route: string, params: object = {}) => requestSV.jsonp(route, { _host: 'SVWEB_HOST', ...params });

const day = 86_400_000;
const cardTypes = ['年卡', '月卡', '天卡'];
const typeOf = (cardTypeID: number) => cardTypes[cardTypeID] ?? '课程卡';

export const ownedCards = shape({
  list: listOf(shape({ cardID: id, cardTypeID: number, active: text, validity: number })),
});

/** Loads the pupil's course cards. `end` is a card's expiry time in milliseconds. It is absent if the card has no activation date. */
export const getOwnedCards = async () =>
  dataOf(ownedCards, await ask('payCard/getMyPayCardList')).list.map(({ cardID, cardTypeID, active, validity }) => ({
    id: cardID,
    type: typeOf(cardTypeID),
    days: validity,
    end: endOf(active, validity),
  }));
export type OwnedCard = Awaited<ReturnType<typeof getOwnedCards>>[number];

function endOf(active: string, days: number) {
  const start = toDate(active).getTime();
  return Number.isNaN(start) || !active ? undefined : start + days * day;
}

export const usedCards = shape({
  list: listOf(
    shape({
      cardTypeID: number,
      activeTime: number,
      timeLength: number,
      hasCourses: listOf(shape({ subjectName: text, version: text, textBookName: text, end: maybeNumber })),
    }),
  ),
});
type UsedCard = Clean<typeof usedCards>['list'][number];

const readUsedCard = ({ cardTypeID, activeTime, timeLength, hasCourses }: UsedCard, now: number) => ({
  type: typeOf(cardTypeID),
  start: activeTime,
  end: activeTime + timeLength * day,
  courses: hasCourses.map(({ end = 0, ...book }) => ({ ...book, end, isOver: end < now })),
});

export const getUsedCards = async () => {
  const now = Date.now();
  return dataOf(usedCards, await ask('payCard/getMyPayCardUsedList')).list.map((card) => readUsedCard(card, now));
};

export const activate = (teachCourseID: ID, cardID: ID) =>
  ask('default/activationTeachCourse', { teachCourseID, cardID });
