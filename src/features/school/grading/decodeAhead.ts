import { picturesIn } from '@/kits/questions/marking/comments';
import type { Sheet } from './sheets';

const decoded = new Map<string, HTMLImageElement>();
const most = 12;

/** Preloads and decodes the images of the next sheets, so that they appear without delay. */
export function decodeAhead(sheets: Sheet[]) {
  for (const url of sheets.flatMap(({ answers }) => answers.flatMap(({ text }) => (text.includes('<img') ? picturesIn(text) : [])))) {
    if (decoded.has(url)) continue;
    const picture = new Image();
    picture.src = url;
    // Ignore a failure here: the sheet itself shows that the image failed to load.
    picture.decode().catch(() => decoded.delete(url));
    decoded.set(url, picture);
  }
  for (const url of [...decoded.keys()].slice(0, -most)) decoded.delete(url);
}
