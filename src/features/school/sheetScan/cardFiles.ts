import type { ID } from '@/core/requests';
import { createDir, deleteFile, encodeAddress, joinPath, moveFile } from '@/device/files';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import type { Classroom } from '@/kits/pupil';
import { inTime } from './inTime';
import { isLocal, isWritten } from './joinAnswers';

/** Returns the images of written answers that were cut out of a card. */
export const writtenIn = ({ exam }: ScannedCard) =>
  exam.exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);

/** Returns the local paths of a card's photo and of the images cut out of it. */
export const filesOf = (card: ScannedCard) =>
  [card.cardPath, ...writtenIn(card).map(({ answer }) => answer)].filter((path) => path && isLocal(path));

/**
 * URLs of the images already uploaded, by local path. If a sheet is handed in
 * again with more cards, they are not uploaded a second time.
 */
const uploaded = new Map<string, string>();

/**
 * Moves a card's images to a folder that the system never clears, because a card may wait days to be sent. Gives them unique
 * names, because the scanner reuses its file names. Also updates the paths in `files`, the caller's set of files to delete later.
 */
export async function keepFiles(card: ScannedCard, files = new Set<string>()) {
  const folder = createDir('cards');
  async function keep(path: string) {
    try {
      const { nativeURL } = await moveFile(path, joinPath((await folder).nativeURL, `${uniqueTime()}.jpg`));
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
  const address =
    uploaded.get(path) ??
    encodeAddress(await inTime((onProgress) => put(path, { from: 'answerExercise', examID, onProgress })));
  uploaded.set(path, address);
  return address;
}

/** Deletes the files and ignores failures, such as a file that is already gone. */
export const removeFiles = (paths: Iterable<string>) => Promise.allSettled([...paths].map((path) => deleteFile(path)));
