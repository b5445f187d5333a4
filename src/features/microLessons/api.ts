import { dataOf, flag, id, listOf, maybe, maybeText, number, requestSV, shape, text, type Clean, type ID } from '@/core/requests';
import { handOver } from '@/core/storage';

const lesson = shape({ id, title: text, thumb: maybeText, author: text, duration: number, playNum: number });
export type MicroLesson = Clean<typeof lesson>;
export const lessonList = shape({ list: listOf(lesson) });

const author = shape({ id, name: text, portrait: maybeText, userType: text, resourceTotal: number });
export const lessonDetail = shape({
  detail: maybe(shape({
    title: text, mp4: text, thumb: maybeText, playNum: number, collectNum: number, isCollect: flag, praiseNum: number, isPraise: flag, author: maybe(author),
  })),
});
export type LessonDetail = NonNullable<Clean<typeof lessonDetail>['detail']>;

/** Whose lessons the author's page lists. */
export const shownAuthor = handOver<Clean<typeof author>>();

const microLesson = 26;
const ask = (route: string, params: object) => requestSV.jsonp(route, { _host: 'T_HOST', typeID: microLesson, ...params });
const list = async (route: string, params: object) => dataOf(lessonList, await ask(route, params)).list;

export const ofChapter = (tagID: ID, start: number, len: number) => list('resource/getList', { start, len, tagID });
export const search = (keyword: string, start: number, len: number) => list('resource/getList', { start, keyword, len });
export const ofAuthor = (uid: ID, start: number) => list('resource/getByUser', { uid, start });
export const related = (resourceID: ID) => list('resource/getRelated', { resourceID, start: 0, len: 5 });
export const favorites = () => list('user/getFavorite', { start: 0, len: 10 });
export const watched = () => list('user/getWatchLog', { start: 0, len: 10 });

export const getLesson = async (resourceID: ID) => dataOf(lessonDetail, await ask('resource/detail', { resourceID })).detail;
export const countLessonPlay = (resourceID: ID) => ask('resource/play', { resourceID });
export const markFavorite = (resourceID: ID, isFavorite: boolean) => ask('resource/favorite', { resourceID, action: isFavorite ? 1 : 2 });
export const praise = (resourceID: ID) => ask('resource/appraise', { resourceID, action: 1 });
