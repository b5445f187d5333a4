import { dataOf, flag, id, listOf, maybeNumber, requestSV, shape, text, type Clean, type ID } from '@/core/requests';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { favouritesOptions } from './options';

const favourite = shape({ id, text, favoriteDate: maybeNumber, source: text });
export const favouriteList = shape({ list: listOf(favourite) });
export type Favourite = Clean<typeof favourite>;

export const getFavourites = async (start: number, len: number) =>
  dataOf(
    favouriteList,
    await requestSV.jsonp('study/exerFavoriteList', { ...favouritesOptions.chosen.filter?.(), start, len }),
  ).list;

export const found = shape({ exercises: listOf((exercise) => exercise as Record<string, unknown>) });

/** Loads the question, with the pupil's choice if it was answered. */
export async function getQuestion(questionID?: ID) {
  const [record] = dataOf(found, await requestSV.jsonp('passer/getExer', { id: questionID })).exercises;
  if (!record) return undefined;
  const question = readQuestion(record);
  for (const item of question.items) item.isAnswered = flag(record.hasAqid);
  return question;
}

export const markFavourite = (eid: ID, isFavourite: boolean) =>
  requestSV.jsonp('study/exerFavorite', { eid, action: isFavourite ? 1 : 2 });
