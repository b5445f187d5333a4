import { picturesIn } from '@/kits/questions/marking/comments';
import type { Sheet } from './sheets';

const decoded = new Map<string, HTMLImageElement>();
const most = 12;

/** Loads and decodes the pictures of sheets that come next, so that they are there at once. */
export function decodeAhead(sheets: Sheet[]) {
  for (const url of sheets.flatMap(({ answers }) => answers.flatMap(({ text }) => (text.includes('<img') ? picturesIn(text) : [])))) {
    if (decoded.has(url)) continue;
    const picture = new Image();
    picture.src = url;
    // One that cannot be had shows so on its page.
    picture.decode().catch(() => decoded.delete(url));
    decoded.set(url, picture);
  }
  for (const url of [...decoded.keys()].slice(0, -most)) decoded.delete(url);
}
