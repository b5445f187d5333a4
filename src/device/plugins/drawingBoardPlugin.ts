import { callNative, hasNative } from '@/core/native/channel';

const service = 'DrawingBoardPlugin';

export interface Drawing {
  /** Path of the edited image, without "file://". */
  path: string;
  srcPath: string;
  isEdit: boolean;
  /** Outcome of the drawing: 0 saved, 1 cancelled by the user. */
  status: number;
}

/** A native board for drawing on a picture. */
export const drawingBoardPlugin = {
  isThere: () => hasNative(service),
  showDrawingBoard: ({ title = '画板', path }: { title?: string; path: string }) =>
    callNative<Drawing>(service, 'showDrawingBoard', [{ title, path: path.replace(/^file:\/\//, '') }]),
};
