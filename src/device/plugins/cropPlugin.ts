import { callNative } from '@/core/native/channel';

const service = 'CropPlugin';

/** Takes or picks images and lets the user crop them to a given aspect ratio. */
export const cropPlugin = {
  /**
   * Gets an image from the album (`sourceType` 0) or the camera (1) and lets the
   * user crop it. Resolves with the cropped image's file URL.
   */
  crop: ({ sourceType = 0, targetWidth = 0, targetHeight = 0 }) =>
    callNative<string>(service, 'getPicture', [sourceType, targetWidth, targetHeight]),
  cropImage: ({ path = '', targetWidth = 0, targetHeight = 0 }) =>
    callNative<string>(service, 'cropImage', [path, targetWidth, targetHeight]),
};
