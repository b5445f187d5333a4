import type { ID } from '@/core/requests';
import { createDir, deleteFile, encodeAddress, fileIn, moveFile } from '@/device/files';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import type { Classroom } from '@/kits/pupil';
import { inTime } from './inTime';
import { isLocal, isWritten } from './joinAnswers';

/** The pictures cut out of a card. */
export const writtenIn = ({ exam }: ScannedCard) => exam.exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);

/** The photo of a card and the pictures cut out of it. */
export const filesOf = (card: ScannedCard) => [card.cardPath, ...writtenIn(card).map(({ answer }) => answer)].filter((path) => path && isLocal(path));

/** Where pictures of cards were uploaded to, by their place on the phone: a sheet that is handed in again with more cards sends each only once. */
const uploaded = new Map<string, string>();

/**
 * Gives the pictures of a card names of their own, in a folder that no phone empties: a card may
 * wait for days, while the scanner uses its file names again for somebody else's. `files` are those
 * to be removed in the end.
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

/** Puts a picture of a card where the platform sees it, once; resolves with its address. */
export async function uploadPicture(put: Classroom['upload'], path: string, examID?: ID) {
  const address = uploaded.get(path) ?? encodeAddress(await inTime((onProgress) => put(path, { from: 'answerExercise', examID, onProgress })));
  uploaded.set(path, address);
  return address;
}

/** Removes files that are no longer needed; those already gone are fine. */
export const removeFiles = (paths: Iterable<string>) => Promise.allSettled([...paths].map((path) => deleteFile(path)));
