import { callNative, hasNative } from '@/core/native/channel';

const service = 'NoteBoardPlugin';

/** A native handwriting pad, for tablets with a pen. */
export const noteBoardPlugin = {
  isThere: () => hasNative(service),
  /** Opens the pad. If the user has written a page, `status` is 0 and `path` is the page's image, without "file://". */
  showBoard: () => callNative<{ status: number; path: string }>(service, 'showBoard', [{}]),
};
