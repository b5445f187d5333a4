import { escapeText, typedText } from '@/core/text/markup';
import { EntryType, readEntries } from '@/features/school/homework/detail';
import type { Piece } from '@/kits/questions/answering/pieces';

/** Parses the stored answer to a homework task into its leading text and the remaining pieces (images, recordings). */
export function readTaskAnswer(answer = '') {
  const given = readEntries(answer);
  const [first, ...rest] = given[0]?.type === EntryType.text ? given : [undefined, ...given];
  const pieces = rest.flatMap((entry): Piece[] => {
    const { type, value, duration = 0 } = entry!;
    if (!value) return [];
    if (type === EntryType.text) return [{ type: 'saved', text: value }];
    return [
      type === EntryType.picture
        ? { type: 'picture', url: value }
        : { type: 'voice', url: value, duration: duration * 1000 },
    ];
  });
  return { text: typedText(first?.value ?? ''), pieces };
}

/** Serialises a task answer for the platform. Returns '' if it is empty. */
export function writeTaskAnswer({ text, pieces }: { text: string; pieces: Piece[] }) {
  if (!text && !pieces.length) return '';
  return JSON.stringify([
    { type: EntryType.text, value: escapeText(text) },
    ...pieces.map(({ type, url, text: markup, duration = 0 }) => {
      if (type === 'picture') return { type: EntryType.picture, value: url };
      if (type === 'voice') return { type: EntryType.voice, value: url, duration: Math.ceil(duration / 1000) };
      return { type: EntryType.text, value: markup };
    }),
  ]);
}

/** Serialises a stored answer as this app does, for comparison, because the platform may serialise it differently. */
export const rewritten = (answer?: string) => writeTaskAnswer(readTaskAnswer(answer));
