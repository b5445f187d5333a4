const entities: [RegExp, string][] = [
  [/&amp;/g, '&'],
  [/&lt;/g, '<'],
  [/&gt;/g, '>'],
  [/&nbsp;/g, ' '],
  [/&#39;/g, "'"],
  [/&quot;/g, '"'],
];

/** Turns character entities back into characters; the ampersand first, so a text escaped twice is read too. */
export const transleTxtStyle = (text?: string | null) =>
  entities.reduce((result, [entity, character]) => result.replace(entity, character), text ?? '');

/** A markup text as plain text, for where no markup can stand. */
export const plainText = (text?: string | null) => transleTxtStyle((text ?? '').replace(/<[^>]+>/g, ''));

/** A one-line preview of a markup text: without its tags and spaces. */
export const hideHtml = (text?: string | null) => (text ?? '').replace(/<.+?>/g, '').replace(/ /g, '');

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Typed text as markup that reads as it was typed. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

const characters: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'", nbsp: ' ' };

/** The other way round: what was typed, read in one go so that a typed "&lt;" stays one. */
export const unescapeText = (markup: string) =>
  markup.replace(/<br\s*\/?>/gi, '\n').replace(/&(amp|lt|gt|quot|#39|nbsp);/g, (_, name: string) => characters[name]!);

const blockEnd = /<\/(?:p|div|li|h[1-6])>\s*(?!$)/gi;
/** No "a<b" of a text that was stored as it was typed. */
const otherTag = /<(?!br\b)\/?[a-z][a-z0-9-]*(?:\s[^<>]*)?\/?>/gi;

/** Markup that somebody may have written elsewhere, as text to read in a list or to go on writing: its lines stay. */
export const typedText = (markup: string) => unescapeText(markup.replace(blockEnd, '\n').replace(otherTag, '')).trim();
