import { toRaw } from 'vue';
import { $fileTransfer, type UploadOptions } from '@/device/fileTransfer';
import { needsUpload, type Piece } from './pieces';

/** Uploads a piece's file and resolves with its public URL. */
export type UploadPiece = (piece: Piece) => Promise<string>;

/**
 * Creates an `UploadPiece` from the upload function `put`. The default uploads as the
 * signed-in account; pass another function to upload as a child.
 */
export const createPieceUploader =
  (put = $fileTransfer.upload, options: UploadOptions = {}): UploadPiece =>
  ({ type, file }) =>
    put(file!, { ...options, from: type === 'voice' ? 'answerexercisevoice' : 'answerExercise' });

const running = new WeakMap<Piece, Promise<void>>();

/** Uploads the pieces that have no URL yet. An upload already in flight is awaited, not started again. */
export async function uploadPieces(pieces: Piece[], upload: UploadPiece) {
  await Promise.all(
    pieces.filter(needsUpload).map((piece) => {
      const key = toRaw(piece);
      let work = running.get(key);
      if (!work) {
        work = upload(piece)
          .then((url) => {
            piece.url = url;
          })
          .finally(() => running.delete(key));
        running.set(key, work);
      }
      return work;
    }),
  );
}
