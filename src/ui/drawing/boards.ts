import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { openBoard, type BoardOptions } from './openBoard';

/** A full-screen board for handwritten answers and for drawing on pictures. */
export const $topDrawingBoard = {
  /**
   * Opens the board. Resolves with the drawing as a PNG data URL, or with undefined if the user cancels.
   * Reactive options may change while it is open: a new `uri` clears the drawing.
   */
  create: (options: BoardOptions = {}) =>
    useOverlays().open(() => import('./TopDrawingBoard.vue'), options, BackPriority.drawingBoard, 'board'),
  /** Returns the current drawing as a data URL. */
  getImg: () => openBoard()?.getImg(),
  remove: () => openBoard()?.remove(),
};

/** A sheet for the parent's signature. Resolves with a PNG data URL, or with undefined if the user cancels. */
export const $signDrawingBoard = {
  create: () => useOverlays().openSheet(() => import('./SignDrawingBoard.vue'), {}, BackPriority.drawingBoard),
};
