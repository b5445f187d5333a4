const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Typed text as markup that reads as it was typed. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

/** Only markup has these names; "a<b 且 c>0" has the shorter ones, too. */
const known = `abbr address area article aside audio bdi bdo big blockquote body br button canvas caption center cite code col colgroup
  dd del details dfn div dl dt em embed fieldset figcaption figure font footer form h[1-6] head header hr html iframe img input ins
  kbd label legend li link main map mark math meta nav nobr object ol option param picture pre rb rp rt ruby samp script section select
  small source span strike strong style sub summary sup svg table tbody td textarea tfoot th thead time title tr track tt ul var video wbr`.replace(/\s+/g, '|');

const leftOpen = new Set('abipqsu');

const name = String.raw`[a-z][\w:-]*`;
const marks = String.raw`(?:\s+(?:disabled|download|hidden|nowrap))*\s*`;
const attributes = String.raw`[^"'<>]*(?:"[^"]*"[^"'<>]*|'[^']*'[^"'<>]*)*`;

/** Neither "y=3" nor "AB=3" on the line after "x<a" is one. */
const firstAttribute = String.raw`(?:(?:id|[\w:.-]{3,})\s*=|[\w:.-]+\s*=(?=\s*["']))`;

/** Each tag, and each "<" that begins none. A name that stands alone is caught: the text around it tells what it is. */
const tagsAndSigns = new RegExp(`<(?:${[
  '!--(?:(?!<!--)[^])*?--',
  '[!?][^<>]*',
  String.raw`/${name}\s*`,
  String.raw`(?:${known})(?=\s*[/>]|\s+[!-~])${attributes}`,
  String.raw`${name}${marks}(?:/|\s${firstAttribute}${attributes})`,
  `(${name})${marks}`,
].join('|')})>|<`, 'gi');

/** Where the tags begin that have an end of their own. */
function closedPlaces(markup: string) {
  const closed = new Set<number>();
  if (!markup.includes('</')) return closed;
  const open = new Map<string, number[]>();
  for (const { index, 1: end, 2: found } of markup.matchAll(/<(\/?)([a-z][\w:-]*)(?=\s*>|\s+\w)/gi)) {
    const key = found!.toLowerCase();
    const places = open.get(key) ?? [];
    open.set(key, places);
    if (!end) places.push(index);
    else if (places.length) closed.add(places.pop()!);
  }
  return closed;
}

/** Markup into which somebody may have typed "a<b", with its tags and such signs replaced. */
function replaceTags(markup: string, tag: (found: string) => string, sign: (found: string) => string) {
  const closed = closedPlaces(markup);
  /** Without its end "<b>" is a tag where a line or a sentence begins, but not in "a<b>c". */
  const isLeftOpen = (alone: string, before: string) => leftOpen.has(alone.toLowerCase())
    && ('>\n'.includes(before) || before >= '\u3000' || (/p/i.test(alone) && /[\s.;:!?]/.test(before)));
  return markup.replace(tagsAndSigns, (found: string, alone: string | undefined, place: number) => {
    const isTag = alone ? closed.has(place) || isLeftOpen(alone, markup.charAt(place - 1)) : found !== '<';
    return isTag ? tag(found) : sign(found);
  });
}

/** What is no tag reads as it was typed. */
export const escapeSigns = (markup: string) => replaceTags(markup, (tag) => tag, (sign) => sign.replace('<', '&lt;'));

const [lineEnd, blockEdge] = ['\u2028', '\u2029'];

const withoutTags = (markup: string) => replaceTags(markup, (tag) => {
  if (/^<br\b/i.test(tag)) return lineEnd;
  return /^<\/?(?:p|div|li|h[1-6])\b/i.test(tag) ? blockEdge : '';
}, (sign) => sign);

/** In one go, so that a typed "&lt;" stays one; an address's "&region=" is no character. */
function withCharacters(text: string) {
  if (!/&[#\w]+;/.test(text)) return text;
  // Nothing but words can come out of it.
  const field = document.createElement('textarea');
  field.innerHTML = text.replace(/&nbsp;/g, ' ').replace(/&(?![#\w]+;)/g, '&amp;').replace(/</g, '&lt;');
  return field.textContent;
}

/** A platform's markup as one line, for where no markup can stand. */
export const plainText = (markup?: string | null) => withCharacters(withoutTags(markup ?? '')).replace(/\s+/g, ' ').trim();

/** What somebody typed, perhaps in an editor that makes markup of it, to be read or written on: its lines stay. */
export function typedText(text: string) {
  const words = withoutTags(text);
  // A block begins and ends a line, also next to another one; the line end within an empty block makes it a line.
  const lines = words.includes(blockEdge) ? words.trim().replace(/[\n\u2028]?\u2029[\u2029 \n]*/g, '\n') : words;
  return withCharacters(lines.replace(/\u2028\n?/g, '\n'));
}
