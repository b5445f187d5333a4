/*
 * Serves the photo albums of a class as a list of albums, the photos of one album and a time line.
 * The handlers pick from `school.albums` by the number in the request and return one page of the
 * result. Totals are taken before paging, so they count more than the page shows.
 */
import type { albumList, photoList, timeLine } from '@/apps/marevo/classAlbum/api';
import { classroomRoute } from '../classroomRoute';
import { page } from '../page';
import type { Reply, Routes } from '../types';

/**
 * Renames the fields of a request for `page`: offset 20 and limit 10 become start 20 and len 10.
 */
const part = ({ offset, limit }: Record<string, unknown>) => ({ start: offset, len: limit });

export const routes: Routes = {
  'dsapi/album/getAlbumList': classroomRoute((_uid, { school, params }): Reply<typeof albumList> => {
    // A class without albums gives a total of 0 and an empty list, not an error.
    const albums = school.albums.filter(({ classID }) => classID === Number(params.classID));
    // The first photo serves as the cover, so an empty album has none.
    return {
      data: {
        total: albums.length,
        list: page(albums, part(params)).map(({ id, name, photos, created }) => ({
          id,
          name,
          photoNum: photos.length,
          create: created,
          cover: photos[0],
        })),
      },
    };
  }),
  'dsapi/album/getAlbumPhotoList': classroomRoute((_uid, { school, params }): Reply<typeof photoList> => {
    const album = school.albums.find(({ id }) => id === Number(params.albumID));
    if (!album) return { status: 1, msg: '相册不存在' };
    const { name, photos, created } = album;
    return {
      data: {
        total: photos.length,
        title: name,
        create: created,
        list: page(photos, part(params)).map((url) => ({ url })),
      },
    };
  }),
  'dsapi/album/getTimeLine': classroomRoute(
    (_uid, { school, params }): Reply<typeof timeLine> => ({
      data: page(
        school.albums.filter(({ classID }) => classID === Number(params.classID)),
        params,
      ).map(({ created, photos }) => ({ date: created, photos })),
    }),
  ),
};
