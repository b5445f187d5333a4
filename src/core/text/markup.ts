const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Escapes plain text as HTML, turning line breaks into `<br>`. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

const [tagName, attributes] = [String.raw`[a-z][\w:-]*`, String.raw`(?:\s+[\w:.-]{3,}(?:=[^\s<>]+)?)*`];
/** Text after a "<" that is certainly HTML. A short attribute needs a quoted value, because "x<a y=3" may be typed maths. */
const sureStart = String.raw`!--|[!?][a-z[]|/[a-z]|${tagName}(?:\s*/>|\s+(?:id|[\w:.-]{3,})\s*=|${attributes}\s+[\w:.-]+\s*=\s*["'])`;
/** Matches every "<". Captures `sureStart`; otherwise a possible tag name and, if only `attributes` follow it, the character after its ">". */
const signs = new RegExp(String.raw`<(?=(${sureStart})|(${tagName})(?:${attributes}\s*>(.?)|\s*/|\s+[!-~])|)`, 'gi');

/** True if the browser knows this element. Excludes hyphens, because the browser would accept "a-b" as a custom element. */
const isElement = (name: string) =>
  !name.includes('-') && !(document.createElement(name) instanceof HTMLUnknownElement);
/** True for a character of a formula. Brackets count ("f(x)<a>0"), except beside a "<p>", because "(1)<p>(2)" is a list of questions. */
const isOperand = (name: string, character = '') =>
  /[\w\p{N}\p{Script=Greek}]/u.test(character) || (/[-()[\]|]/.test(character) && !/p/i.test(name));

/** Escapes each "<" that is a less-than sign, as in "a<b 且 c>0". Real tags are left for the browser to parse. */
export function escapeSigns(markup: string) {
  const [opened, closed, lastEnd] = [
    new Map<string, number[]>(),
    new Set<number | undefined>(),
    markup.lastIndexOf('>'),
  ];
  for (const { index, 1: slash, 2: name } of markup.matchAll(/<(\/?)([a-z][\w:-]*)(?=\s*>|\s+\w)/gi)) {
    const places = opened.get(name!.toLowerCase()) ?? [];
    opened.set(name!.toLowerCase(), places);
    if (slash) closed.add(places.pop());
    else places.push(index);
  }
  /** A doubtful "<name" is a tag if it has an end tag, or if it is a known element and not one letter in a formula such as "a<b>c". */
  const isTag = (name: string, next: string | undefined, place: number) =>
    (next !== undefined && closed.has(place)) ||
    ((name.length > 1 || (next !== undefined && !(isOperand(name, markup[place - 1]) && isOperand(name, next)))) &&
      isElement(name));
  return markup.replace(signs, (sign, sure?: string, name?: string, next?: string, place = 0) =>
    place < lastEnd && (sure || (name && isTag(name, next, place))) ? sign : '&lt;',
  );
}

/** Extracts the text from HTML, with U+2028 for each `<br>` and U+2029 at each edge of a block. Nothing runs or loads in a `<template>`. */
function textOf(markup: string) {
  // Skip the parser if it would change nothing, because lists call this for every row.
  if (!/[<&\r\0]/.test(markup)) return markup;
  const template = document.createElement('template');
  // Escape each "&" that doesn't start a complete entity. Otherwise the browser would turn "&region=" in a URL into "®ion=".
  template.innerHTML = escapeSigns(markup)
    .replace(/&(?![#\w]+;)/g, '&amp;')
    .replace(/<br\b/gi, '\u2028$&')
    .replace(/<\/?(?:p|div|li|h[1-6])\b/gi, '\u2029$&')
    // Replace every tag with the empty element `<wbr>`, because deep nesting takes seconds to parse, and tables reorder text.
    .replace(/<\/?(?!style|script)[a-z][\w:-]*/gi, '<wbr');
  template.content.querySelectorAll('style, script').forEach((element) => element.remove());
  return template.content.textContent;
}

/** Converts a platform's HTML to one line of plain text. */
export const plainText = (markup?: string | null) =>
  textOf(markup ?? '')
    .replace(/\s+/g, ' ')
    .trim();

/** Converts user-typed text, which an editor may have turned into HTML, to plain text for display or editing. Keeps line breaks. */
export function typedText(text: string) {
  // Replace "&nbsp;" with the placeholder U+FDD0 for now, so that a paragraph of only spaces isn't trimmed away.
  const words = textOf(text.replace(/&nbsp;/g, '\ufdd0'));
  // Adjacent block boundaries become a single line break. An otherwise empty block with a `<br>` becomes an empty line.
  const lines = words.includes('\u2029') ? words.trim().replace(/[\n\u2028]?\u2029[\u2029 \n]*/g, '\n') : words;
  return lines.replace(/\u2028\n?/g, '\n').replace(/\ufdd0/g, ' ');
}
