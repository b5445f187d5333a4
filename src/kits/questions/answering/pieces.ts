import { escapeText } from '@/core/text/markup';

/** One piece of a written answer: typed text, an image or a recording. */
export interface Piece {
  /** The kind of piece. A `'saved'` piece holds the HTML of an answer that the platform stored earlier. */
  type: 'text' | 'picture' | 'voice' | 'saved';
  /** The typed text, or the stored HTML. */
  text?: string;
  /** The local image or recording, as a data URL or the path of a file on the phone. */
  file?: string;
  /** The file's public URL, once it is uploaded. */
  url?: string;
  /** Length of a recording, in milliseconds. */
  duration?: number;
  /** True while the text is still being typed. */
  isOpen?: boolean;
}

export const needsUpload = ({ file, url }: Piece) => Boolean(file) && !url;

/** Prepares a piece for storing on the device: drops the local file if it is already uploaded, to save space. */
export const withoutSentFile = (piece: Piece): Piece => ({
  ...piece,
  file: needsUpload(piece) ? piece.file : undefined,
});

/** Escapes a URL so that it can't break out of an HTML attribute. `URL` alone leaves single quotes, and in a `data:` URL double ones too. */
export const safeAddress = (url = '') => new URL(url, location.href).href.replace(/'/g, '%27').replace(/"/g, '%22');

export function markupOf({ type, text = '', url, duration = 0 }: Piece) {
  if (type === 'picture') return `<img src="${safeAddress(url)}">`;
  if (type === 'voice') return `<audio duration="${Math.round(duration)}" src="${safeAddress(url)}"></audio>`;
  return type === 'text' ? escapeText(text) : text;
}

/** Joins the pieces of an answer into one HTML string. */
export type Join = (pieces: Piece[]) => string;

/** Puts each piece on its own line. */
export const joinLines: Join = (pieces) => pieces.map(markupOf).filter(Boolean).join('<br>');

/**
 * Removes the attribute quotes from `img` and `audio` tags, because the classroom
 * platform's parsers of answers and comments expect none.
 */
export const withoutQuotes = (markup: string) =>
  markup.replace(/<(img|audio) [^>]*>/g, (tag) => tag.replace(/="([^"\s]+)"/g, '=$1'));

/** Joins the pieces with a line break before each typed text; images and recordings stay inline. */
export const joinTexts: Join = (pieces) =>
  pieces
    .map((piece, index) => (index && piece.type === 'text' ? '<br>' : '') + withoutQuotes(markupOf(piece)))
    .join('');
