import {
  dataOf,
  id,
  listOf,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
  type Shape,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

/** Paging parameters of the album requests. */
type Part = Record<'offset' | 'limit', number>;

export const albumList = shape({
  total: number,
  list: listOf(shape({ id, name: text, photoNum: number, create: maybeNumber, cover: maybeText })),
});

export const getAlbums = async ({ request }: Classroom, params: Part & { classID: ID }) =>
  dataOf(albumList, await request.jsonp('album/getAlbumList', params));

export const photoList = shape({ total: number, title: text, create: maybeNumber, list: listOf(shape({ url: text })) });
export type AlbumPhotos = Clean<typeof photoList>;

export const getPhotos = async ({ request }: Classroom, params: Part & { albumID: ID }) =>
  dataOf(photoList, await request.jsonp('album/getAlbumPhotoList', params));

export interface PhotoDay {
  time: number;
  url: string[];
}

/**
 * Parses one day of the photo timeline without relying on field names. The largest
 * number is taken as the time, and the array as the photo URLs.
 */
const photoDay: Shape<PhotoDay, object> = (day) => {
  const values = Object.values(day ?? {});
  return {
    time: Math.max(0, ...values.filter((value) => !Array.isArray(value)).map(number)),
    url: listOf(text)(values.find(Array.isArray)),
  };
};
export const timeLine = listOf(photoDay);

export const getTimeLine = async ({ request }: Classroom, params: { classID: ID; start: number; len: number }) =>
  dataOf(timeLine, await request.jsonp('album/getTimeLine', params));
