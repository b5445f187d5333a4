import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { askLibrary } from '@/features/school/textbooks/library';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { microLessonsOptions } from './options';

const lesson = shape({
  id,
  title: text,
  thumb: maybeText,
  author: text,
  duration: number,
  playNum: number,
  schoolTypeID: maybeNumber,
  /**
   * Set only in the watch history. `latestPlayTime` is when the lesson was last played, as
   * display text. `assignmentItemID` is the homework task it was played for.
   */
  latestPlayTime: maybeText,
  assignmentItemID: maybeId,
});
export type MicroLesson = Clean<typeof lesson>;
export const lessonList = shape({ list: listOf(lesson) });
/** An author's lessons. `favorCnt` counts how often users added them to their favourites; some apps' routes don't return it. */
export const authorLessons = shape({ list: listOf(lesson), favorCnt: maybeNumber });

const author = shape({ id, name: text, portrait: maybeText, userType: text, resourceTotal: number });
export const lessonDetail = shape({
  detail: maybe(
    shape({
      title: text,
      mp4: text,
      thumb: maybeText,
      tagID: listOf(id),
      duration: maybeNumber,
      score: maybeNumber,
      appraisenum: maybeNumber,
      playNum: number,
      collectNum: number,
      isCollect: flag,
      praiseNum: number,
      isPraise: flag,
      author: maybe(author),
    }),
  ),
});
export type LessonDetail = NonNullable<Clean<typeof lessonDetail>['detail']>;

const ask = (route: string, params: object) => askLibrary(route, { typeID: ResourceKind.lecture, ...params });
const list = async (route: string, params: object) => dataOf(lessonList, await ask(route, params)).list;

export const ofChapter = (tagID: ID, start: number, len: number, more = {}) =>
  list('resource/getList', { start, len, tagID, ...more });
export const search = (keyword: string, start: number, len: number) =>
  list('resource/getList', { start, keyword, len });
export const ofAuthor = async (uid: ID, start: number) =>
  dataOf(authorLessons, await ask(microLessonsOptions.chosen.authorRoute ?? 'resource/getByUser', { uid, start }));
export const related = (resourceID: ID) => list('resource/getRelated', { resourceID, start: 0, len: 5 });
export const favorites = (start: number, len: number) => list('user/getFavorite', { start, len });
export const watched = (start: number, len: number, more = {}) => list('user/getWatchLog', { start, len, ...more });

export const getLesson = async (resourceID: ID) =>
  dataOf(lessonDetail, await ask('resource/detail', { resourceID })).detail;
export const countLessonPlay = (resourceID: ID) => ask('resource/play', { resourceID });
export const markFavorite = (resourceID: ID, isFavorite: boolean) =>
  ask('resource/favorite', { resourceID, action: isFavorite ? 1 : 2 });
export const praise = (resourceID: ID, isPraise: boolean) =>
  ask('resource/appraise', { resourceID, action: isPraise ? 1 : 2 });
