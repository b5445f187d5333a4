import { toRaw } from 'vue';
import { $fileTransfer, type UploadOptions } from '@/device/fileTransfer';
import { isWaiting, type Piece } from './pieces';

/** Puts a piece's file where everybody reaches it, and resolves with its address. */
export type UploadPiece = (piece: Piece) => Promise<string>;

/** Uploads as `put` does: in the name of the signed-in account, or of a child. */
export const uploadBy = (put = $fileTransfer.upload, options: UploadOptions = {}): UploadPiece => ({ type, file }) =>
  put(file!, { ...options, from: type === 'voice' ? 'answerexercisevoice' : 'answerExercise' });

const running = new WeakMap<Piece, Promise<void>>();

/** Uploads what is still to be uploaded. A piece that is on its way already is waited for, never sent twice. */
export async function uploadPieces(pieces: Piece[], upload: UploadPiece) {
  await Promise.all(pieces.filter(isWaiting).map((piece) => {
    const key = toRaw(piece);
    let work = running.get(key);
    if (!work) {
      work = upload(piece).then((url) => {
        piece.url = url;
      }).finally(() => running.delete(key));
      running.set(key, work);
    }
    return work;
  }));
}
