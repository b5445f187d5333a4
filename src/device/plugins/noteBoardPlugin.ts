import { call, hasNative } from '@/core/native/channel';

const service = 'NoteBoardPlugin';

/** A handwriting pad with its own pen. */
export const noteBoardPlugin = {
  isThere: () => hasNative(service),
  /** `status` 0: a page was written; `path` is its picture, without a scheme. */
  showBoard: () => call<{ status: number; path: string }>(service, 'showBoard', [{}]),
};
