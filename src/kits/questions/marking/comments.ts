import { markupOf, safeAddress, withoutQuotes, type Piece } from '@/kits/questions/answering/pieces';

/** Stands for a comment that consists only of what was drawn on the answer's pictures. */
const drawingNote = '（画笔批注见答案）';

const parse = (markup: string) => new DOMParser().parseFromString(markup, 'text/html').body;

/** A teacher's comment on an answer: its texts and recordings, and whether the answer's pictures were drawn on. */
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

export const picturesIn = (answer: string) => [...parse(answer).querySelectorAll('img')].map((picture) => picture.getAttribute('src') ?? '');

/** The answer with another picture in a picture's place. */
export function replacePicture(answer: string, index: number, url: string) {
  const body = parse(answer);
  body.querySelectorAll('img')[index]?.setAttribute('src', safeAddress(url));
  return body.innerHTML;
}
