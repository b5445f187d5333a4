import { call } from '@/core/native/channel';

const service = 'CropPlugin';

/** Takes pictures and lets the user cut them to given proportions. */
export const cropPlugin = {
  /** `sourceType` 0: the album, 1: the camera. Resolves with the picture's file address. */
  crop: ({ sourceType = 0, targetWidth = 0, targetHeight = 0 }) =>
    call<string>(service, 'getPicture', [sourceType, targetWidth, targetHeight]),
  cropImage: ({ path = '', targetWidth = 0, targetHeight = 0 }) =>
    call<string>(service, 'cropImage', [path, targetWidth, targetHeight]),
};
