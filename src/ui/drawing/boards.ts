import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { openBoard, type BoardOptions } from './openBoard';

/** A full-screen board for handwritten answers and for drawing on pictures. */
export const $topDrawingBoard = {
  /**
   * Resolves with what was written, as a PNG data URL, or with nothing when the user
   * turned back. Reactive options may change while it is open: a new `uri` clears it.
   */
  create: (options: BoardOptions = {}) =>
    useOverlays().open(() => import('./TopDrawingBoard.vue'), options, BackPriority.drawingBoard, 'board'),
  /** The picture as it stands. */
  getImg: () => openBoard()?.getImg(),
  remove: () => openBoard()?.remove(),
};

/** A sheet for the parent's signature; resolves with it as a PNG data URL, or with nothing. */
export const $signDrawingBoard = {
  create: () => useOverlays().openSheet(() => import('./SignDrawingBoard.vue'), {}, BackPriority.drawingBoard),
};
