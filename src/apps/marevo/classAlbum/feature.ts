import type { Screens } from '@/core/navigation';

const states = {
  'main.classAlbumTab': '/classAlbumTab?classID',
  'main.albumList': '/albumList?classID',
  'main.timeAlbumList': '/timeAlbumList?classID',
  'main.classPhotoList': '/classPhotoList?albumID',
} as const;

const albums = () => import('./AlbumsScreen.vue');

const screens: Screens<typeof states> = {
  'main.classAlbumTab': albums,
  'main.albumList': albums,
  'main.timeAlbumList': albums,
  'main.classPhotoList': () => import('./PhotosScreen.vue'),
};

export const classAlbum = { states, screens };
