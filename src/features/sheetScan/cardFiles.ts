import { createDir, deleteFile, fileIn, moveFile } from '@/device/files';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import { isLocal, isWritten } from './joinAnswers';

/** The pictures cut out of a card. */
export const writtenIn = ({ exam }: ScannedCard) => exam.exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);

/** The photo of a card and the pictures cut out of it. */
export const filesOf = (card: ScannedCard) => [card.cardPath, ...writtenIn(card).map(({ answer }) => answer)].filter((path) => path && isLocal(path));

/**
 * Gives the pictures of a card names of their own, in a folder that no phone empties: a card may
 * wait for days, while the scanner uses its file names again for somebody else's.
 */
export async function keepFiles(card: ScannedCard) {
  const folder = await createDir('cards').catch(() => undefined);
  if (!folder) return;
  const keep = (path: string) => moveFile(path, fileIn(folder.nativeURL, `${uniqueTime()}.jpg`)).then(({ nativeURL }) => nativeURL, () => path);
  if (isLocal(card.cardPath)) card.cardPath = await keep(card.cardPath);
  for (const fragment of writtenIn(card)) if (isLocal(fragment.answer)) fragment.answer = await keep(fragment.answer);
}

/** Where pictures of cards were uploaded to, by their place on the phone: a sheet that is handed in again with more cards sends each only once. */
export const uploaded = new Map<string, string>();

/** Removes files that are no longer needed; those already gone are fine. */
export const removeFiles = (paths: Iterable<string>) => Promise.allSettled([...paths].map((path) => deleteFile(path)));
