import type { ID } from '@/core/requests';
import { createDir, deleteFile, encodeAddress, fileIn, moveFile } from '@/device/files';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import type { Classroom } from '@/kits/pupil';
import { inTime } from './inTime';
import { isLocal, isWritten } from './joinAnswers';

/** Returns the images of written answers that were cut out of a card. */
export const writtenIn = ({ exam }: ScannedCard) => exam.exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);

/** Returns the local paths of a card's photo and of the images cut out of it. */
export const filesOf = (card: ScannedCard) => [card.cardPath, ...writtenIn(card).map(({ answer }) => answer)].filter((path) => path && isLocal(path));

/** URLs of uploaded images, by local path, so that handing a sheet in again with more cards doesn't upload an image twice. */
const uploaded = new Map<string, string>();

/**
 * Moves a card's images to unique names in a folder that the system never clears, because a card may wait for days and
 * the scanner reuses its file names. Updates `files`, the set of files to delete at the end.
 */
export async function keepFiles(card: ScannedCard, files = new Set<string>()) {
  const folder = createDir('cards');
  async function keep(path: string) {
    try {
      const { nativeURL } = await moveFile(path, fileIn((await folder).nativeURL, `${uniqueTime()}.jpg`));
      files.delete(path);
      files.add(nativeURL);
      return nativeURL;
    } catch {
      uploaded.delete(path);
      return path;
    }
  }
  if (isLocal(card.cardPath)) card.cardPath = await keep(card.cardPath);
  for (const fragment of writtenIn(card)) if (isLocal(fragment.answer)) fragment.answer = await keep(fragment.answer);
}

/** Uploads a card image unless it was uploaded before, and resolves with its URL. */
export async function uploadPicture(put: Classroom['upload'], path: string, examID?: ID) {
  const address = uploaded.get(path) ?? encodeAddress(await inTime((onProgress) => put(path, { from: 'answerExercise', examID, onProgress })));
  uploaded.set(path, address);
  return address;
}

/** Removes files that are no longer needed; those already gone are fine. */
export const removeFiles = (paths: Iterable<string>) => Promise.allSettled([...paths].map((path) => deleteFile(path)));
