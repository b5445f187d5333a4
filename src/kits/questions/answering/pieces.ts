import { escapeText } from '@/core/text/markup';

/** One thing of a written answer: a typed text, a picture or a recording. */
export interface Piece {
  /** "saved": markup of an answer that was stored earlier. */
  type: 'text' | 'picture' | 'voice' | 'saved';
  /** What was typed, or the stored markup. */
  text?: string;
  /** A picture or recording on this device, as a data URL or a file of the phone. */
  file?: string;
  /** Where everybody reaches it, once it is uploaded. */
  url?: string;
  /** Of a recording, in milliseconds. */
  duration?: number;
  /** A text that is still being typed. */
  isOpen?: boolean;
}

export const isWaiting = ({ file, url }: Piece) => Boolean(file) && !url;

/** As it is kept on the device: the file of what is uploaded already needs no place there. */
export const withoutSentFile = (piece: Piece): Piece => ({ ...piece, file: isWaiting(piece) ? piece.file : undefined });

/** An address that cannot end the attribute it stands in. */
export const safeAddress = (url = '') => new URL(url, location.href).href.replace(/'/g, '%27');

export function markupOf({ type, text = '', url, duration = 0 }: Piece) {
  if (type === 'picture') return `<img src="${safeAddress(url)}">`;
  if (type === 'voice') return `<audio duration="${Math.round(duration)}" src="${safeAddress(url)}"></audio>`;
  return type === 'text' ? escapeText(text) : text;
}

/** How the pieces of an answer become one text. */
export type Join = (pieces: Piece[]) => string;

/** Each piece on a line of its own. */
export const joinLines: Join = (pieces) => pieces.map(markupOf).filter(Boolean).join('<br>');

/** The school's readers of answers and comments know pictures and recordings without quotes. */
export const withoutQuotes = (markup: string) => markup.replace(/<(img|audio) [^>]*>/g, (tag) => tag.replace(/="([^"\s]+)"/g, '=$1'));

/** Only a typed text begins a new line. */
export const joinTexts: Join = (pieces) =>
  pieces.map((piece, index) => (index && piece.type === 'text' ? '<br>' : '') + withoutQuotes(markupOf(piece))).join('');
