import { picturesIn } from '@/kits/questions/marking/comments';
import type { Sheet } from './sheets';

const decoded = new Map<string, HTMLImageElement>();
const most = 12;

/** Preloads and decodes the images in the next students' answers, so that they appear without delay. */
export function decodeAhead(sheets: Sheet[]) {
  for (const url of sheets.flatMap(({ answers }) =>
    answers.flatMap(({ text }) => (text.includes('<img') ? picturesIn(text) : [])),
  )) {
    if (decoded.has(url)) continue;
    const picture = new Image();
    picture.src = url;
    // Ignore a failure here, because the grading screen shows the broken image when it gets to that answer.
    picture.decode().catch(() => decoded.delete(url));
    decoded.set(url, picture);
  }
  for (const url of [...decoded.keys()].slice(0, -most)) decoded.delete(url);
}
