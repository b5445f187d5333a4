import { useOverlays } from '@/core/overlays';
import { openBoard, type BoardOptions } from './openBoard';

/** A full-screen board for handwritten answers and for drawing on pictures. */
export const $topDrawingBoard = {
  /**
   * Opens the board. Resolves with the drawing as a PNG data URL, or with undefined if the user cancels.
   * If `options` is reactive, it may be changed while the board is open. Changing `uri` clears the drawing.
   */
  create: (options: BoardOptions = {}) => useOverlays().open(() => import('./TopDrawingBoard.vue'), options, 'board'),
  /** Returns the current drawing as a data URL. */
  getImg: () => openBoard()?.getImg(),
  remove: () => openBoard()?.remove(),
};

/**
 * Bottom sheet in which the parent signs. `create` resolves with the signature as
 * a PNG data URL, or with undefined if the user cancels.
 */
export const $signDrawingBoard = {
  create: () => useOverlays().openSheet(() => import('./SignDrawingBoard.vue')),
};
