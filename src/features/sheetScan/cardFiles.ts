import { deleteFile } from '@/device/files';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { isLocal, isWritten } from './joinAnswers';

/** The photo of a card and the pictures cut out of it. */
export const filesOf = ({ cardPath, exam }: ScannedCard) => [
  cardPath,
  ...exam.exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => (answers ?? []).map(({ answer }) => answer)),
].filter((path) => path && isLocal(path));

/** Where pictures of cards were uploaded to, by their place on the phone: a sheet that is handed in again with more cards sends each only once. */
export const uploaded = new Map<string, string>();

/** Removes files that are no longer needed; those already gone are fine. */
export const removeFiles = (paths: Iterable<string>) => Promise.allSettled([...paths].map((path) => deleteFile(path)));
