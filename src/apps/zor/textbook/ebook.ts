import { reactive } from 'vue';
import { appConf } from '@/core/config/appConf';
import { dataOf, listOf, maybeId, shape, text, type Clean, type ID } from '@/core/requests';
import { deviceStore, serviceManager } from '@/core/storage';
import { wait } from '@/core/wait';
import { createDir, deleteFile, fileDownload, joinPath } from '@/device/files';
import { uniqueTime } from '@/device/uniqueTime';
import { getClassroom } from '@/kits/pupil';
import { parentService } from '../pupil';

const page = shape({
  /** The printed page number. */
  page: text,
  url: text,
  /** The chapter's id, set only on a chapter's first page. */
  tagID: maybeId,
});
export const bookPages = shape({ textbook: listOf(page) });
export type BookPage = Clean<typeof page>;

export async function getPages(textbookID: ID) {
  // Use the account's own classroom session first, because a parent's child may have no classroom account.
  const request = parentService() ?? (await getClassroom()).request;
  return dataOf(bookPages, await request.jsonp('system/getTextbookPage', { textbookID })).textbook;
}

/** A downloaded textbook. `folder` is the path of the folder that holds its page images. */
interface Copy {
  folder: string;
  pages: BookPage[];
}

const copies = deviceStore<Copy>('ebooks');

/** Ids of the textbooks that can be read without a network. */
export const downloadedBooks = async () => (await copies.entries()).map(([id]) => id);

/**
 * Returns the file name for a page's image: its printed page number. If that number has special characters
 * such as "/", the index is used instead, so that the file stays inside its folder.
 */
const fileOf = ({ page: number }: BookPage, index: number) => (/^\w+$/.test(number) ? number : `no${index}`);

/** Returns the pages of a downloaded textbook with local URLs, or undefined if there is no copy. */
export async function getCopy(id: ID): Promise<BookPage[] | undefined> {
  const copy = await copies.get(id);
  if (!copy) return undefined;
  const folder = await createDir(copy.folder).catch(() => undefined);
  return folder && copy.pages.map((one, index) => ({ ...one, url: joinPath(folder.localURL, fileOf(one, index)) }));
}

interface Download {
  book: ID;
  done: number;
  total: number;
  cancel: () => void;
}

/** The running download, which goes on after its screen is closed. Only one runs at a time. */
export const downloads = reactive<{ running?: Download }>({});
serviceManager.addService({ clearCache: () => downloads.running?.cancel() });

const removeFolder = async (folder: string) => deleteFile((await createDir(folder)).nativeURL).catch(() => {});

/** Downloads a page's image. If that fails, retries every second until `signal` is aborted, because a book has hundreds of pages. */
async function fetchPage(request: Parameters<typeof fileDownload>[0], signal: AbortSignal) {
  for (;;) {
    try {
      return await fileDownload(request, { signal });
    } catch (error) {
      if (signal.aborted) throw error;
      await wait(1000);
    }
  }
}

/**
 * Downloads all pages of a textbook in sequence. An older copy stays in use until the new one is
 * complete, and is kept if the download is cancelled. Resolves with false if cancelled.
 */
export async function downloadBook(book: ID, pages: BookPage[]): Promise<boolean> {
  if (!/^\w+$/.test(String(book))) throw new Error('A textbook without a usable id');
  const stop = new AbortController();
  downloads.running = { book, done: 0, total: pages.length, cancel: () => stop.abort() };
  const folder = `${appConf.dataDirectory}/ETextbook/${book}-${uniqueTime()}`;
  try {
    for (const [index, one] of pages.entries()) {
      await fetchPage({ url: one.url, dir: folder, name: fileOf(one, index) }, stop.signal);
      downloads.running.done++;
    }
    const older = await copies.get(book);
    await copies.set(book, { folder, pages });
    if (older) void removeFolder(older.folder);
    return true;
  } catch (error) {
    void removeFolder(folder);
    if (stop.signal.aborted) return false;
    throw error;
  } finally {
    downloads.running = undefined;
  }
}
