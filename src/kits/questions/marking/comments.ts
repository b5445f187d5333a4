import { markupOf, safeAddress, withoutQuotes, type Piece } from '@/kits/questions/answering/pieces';

/** Placeholder text for a comment that consists only of drawings on the answer's images. */
const drawingNote = '（画笔批注见答案）';

const parse = (markup: string) => new DOMParser().parseFromString(markup, 'text/html').body;

/** Parses a teacher's comment into its texts and recordings. `hasDrawing` is true if the answer's images were drawn on. */
export function readComment(comment: string): { pieces: Piece[]; hasDrawing: boolean } {
  const blocks = [...parse(comment).querySelectorAll('.mark-comment')].map(({ innerHTML }) => innerHTML);
  return {
    pieces: blocks.filter((block) => block !== drawingNote).map((text) => ({ type: 'saved', text })),
    hasDrawing: comment.includes(drawingNote),
  };
}

export function writeComment(pieces: Piece[], hasDrawing: boolean) {
  const blocks = pieces.length || !hasDrawing ? pieces.map(markupOf).map(withoutQuotes) : [drawingNote];
  return blocks.map((block) => `<div class="mark-comment">${block}</div>`).join('');
}

export const picturesIn = (answer: string) =>
  [...parse(answer).querySelectorAll('img')].map((picture) => picture.getAttribute('src') ?? '');

/** Returns the answer's HTML with the image at `index` replaced by `url`. */
export function replacePicture(answer: string, index: number, url: string) {
  const body = parse(answer);
  body.querySelectorAll('img')[index]?.setAttribute('src', safeAddress(url));
  return body.innerHTML;
}
