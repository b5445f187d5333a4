const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Escapes plain text as HTML, turning line breaks into `<br>`. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

const [tagName, bareWords] = [String.raw`[a-z][\w:-]*`, String.raw`(?:\s+[\w:.-]{3,})*`];
/** Starts that only a tag has. A short attribute needs quotes, because "y=3" may be the line after a typed "x<a". */
const sureStart = String.raw`!--|[!?][a-z[]|/[a-z]|${tagName}(?:\s*/>|\s+(?:id|[\w:.-]{3,})\s*=|${bareWords}\s+[\w:.-]+\s*=\s*["'])`;
/** Matches every "<". Captures a sure start; or else a name, and the character after its ">" if it has no attributes. */
const signs = new RegExp(String.raw`<(?=(${sureStart})|(${tagName})(?:${bareWords}\s*>(.?)|\s*/|\s+[!-~])|)`, 'gi');

/** Excludes "a-b", which browsers accept as a custom element. */
const isElement = (name: string) => !name.includes('-') && !(document.createElement(name) instanceof HTMLUnknownElement);
const isOperand = (character = '') => /[\w\p{N}\p{Script=Greek}]/u.test(character);

/** Escapes each "<" that begins no tag, as in "a<b 且 c>0". The browser finds where tags end, because it forgives faulty ones. */
export function escapeSigns(markup: string) {
  const [opened, closed, lastEnd] = [new Map<string, number[]>(), new Set<number | undefined>(), markup.lastIndexOf('>')];
  for (const { index, 1: slash, 2: name } of markup.matchAll(/<(\/?)([a-z][\w:-]*)(?=\s*>|\s+\w)/gi)) {
    const places = opened.get(name!.toLowerCase()) ?? [];
    opened.set(name!.toLowerCase(), places);
    if (slash) closed.add(places.pop());
    else places.push(index);
  }
  /** Without an end tag the browser must know the name, and a single letter must not stand in a formula such as "a<b>c". */
  const isTag = (name: string, next: string | undefined, place: number) => (next !== undefined && closed.has(place))
    || ((name.length > 1 || (next !== undefined && !(isOperand(markup[place - 1]) && isOperand(next)))) && isElement(name));
  return markup.replace(signs, (sign, sure?: string, name?: string, next?: string, place = 0) =>
    (place < lastEnd && (sure || (name && isTag(name, next, place))) ? sign : '&lt;'));
}

/** Returns the text of markup, with U+2028 for each <br> and U+2029 at each edge of a block. Nothing loads or runs in a template. */
function textOf(markup: string) {
  const template = document.createElement('template');
  // Escape an "&" without ";", because browsers read the "&reg" of an address's "&region=" as a character.
  template.innerHTML = escapeSigns(markup).replace(/&(?![#\w]+;)/g, '&amp;')
    .replace(/<br\b/gi, '\u2028$&').replace(/<\/?(?:p|div|li|h[1-6])\b/gi, '\u2029$&')
    // Make all tags empty elements, because deep nesting takes the browser seconds, and tables move text.
    .replace(/<\/?(?!style|script)[a-z][\w:-]*/gi, '<wbr');
  template.content.querySelectorAll('style, script').forEach((element) => element.remove());
  return template.content.textContent;
}

/** Converts a platform's HTML to one line of plain text. */
export const plainText = (markup?: string | null) => textOf(markup ?? '').replace(/\s+/g, ' ').trim();

/** Converts user-typed text, which an editor may have turned into HTML, to plain text for display or editing. Keeps line breaks. */
export function typedText(text: string) {
  // U+FDD0 stands in for "&nbsp;" until the end, because a paragraph of blanks would be dropped.
  const words = textOf(text.replace(/&nbsp;/g, '\ufdd0'));
  // Adjacent block boundaries become a single line break. An otherwise empty block with a `<br>` becomes an empty line.
  const lines = words.includes('\u2029') ? words.trim().replace(/[\n\u2028]?\u2029[\u2029 \n]*/g, '\n') : words;
  return lines.replace(/\u2028\n?/g, '\n').replace(/\ufdd0/g, ' ');
}
