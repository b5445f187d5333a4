import { call, hasNative } from '@/core/native/channel';

const service = 'DrawingBoardPlugin';

export interface Drawing {
  /** The new picture, without a scheme. */
  path: string;
  srcPath: string;
  isEdit: boolean;
  /** 0 saved, 1 the user turned back. */
  status: number;
}

/** A native board for drawing on a picture. */
export const drawingBoardPlugin = {
  isThere: () => hasNative(service),
  showDrawingBoard: ({ title = '画板', path }: { title?: string; path: string }) =>
    call<Drawing>(service, 'showDrawingBoard', [{ title, path: path.replace(/^file:\/\//, '') }]),
};
