const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Typed text as markup that reads as it was typed. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

const characters: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'", nbsp: ' ' };

/** In one go, so that a typed "&lt;" stays one. */
const withCharacters = (markup: string) => markup.replace(/&(amp|lt|gt|quot|#39|nbsp);/g, (_, name: string) => characters[name]!);

const name = String.raw`[a-z][\w:-]*`;
const marks = String.raw`(?:\s+(?:checked|controls|disabled|nowrap))*\s*`;
const values = String.raw`[\w:.-]+\s*=[^"'<>]*(?:"[^"]*"[^"'<>]*|'[^']*'[^"'<>]*)*`;
/** Markup may leave out their ends. */
const open = '(?:br|d[dt]|hr|li|p|t[dhr]|wbr)';
/** "a<b and c>0" and "a<b>c" hold none: attributes have values, and a tag without them is closed. */
const tag = String.raw`<(?:!--[^]*?--|[!?][^<>]*|/${name}\s*|${name}${marks}(?:/|\s${values})|${open}${marks}|(${name})${marks}(?=>[^]*?</\1\s*>))>`;
const tags = new RegExp(tag, 'gi');
const tagsAndSigns = new RegExp(`${tag}|<`, 'gi');

/** Markup into which somebody may have typed "a<b": what is no tag reads as it was typed. */
export const escapeSigns = (markup: string) => markup.replace(tagsAndSigns, (found) => (found === '<' ? '&lt;' : found));

const lineEnd = /(<br[\s/]*>|<\/(?:p|div|li|h[1-6])>)[ \n]*/gi;
const withoutTags = (markup: string) => markup.replace(lineEnd, '$1\n').replace(tags, '');

/** A platform's markup as one line, for where no markup can stand. */
export const plainText = (markup?: string | null) => withCharacters(withoutTags(markup ?? '')).replace(/\s+/g, ' ').trim();

/** What somebody typed, to be read or written on; only what an editor has put into tags from end to end loses them. */
export const typedText = (text: string) => withCharacters(/^\s*<[^]*>\s*$/.test(text) ? withoutTags(text).trim() : text.replace(/<br[\s/]*>/gi, '\n'));
