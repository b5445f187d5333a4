const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };

/** Escapes plain text as HTML, turning line breaks into `<br>`. */
export const escapeText = (text: string) => text.replace(/[&<>\n]/g, (character) => escapes[character]!);

const [tagName, bareWords] = [String.raw`[a-z][\w:-]*`, String.raw`(?:\s+[\w:.-]{3,})*`];
/**
 * Pattern for text after a "<" that is certainly HTML: a comment, an end tag, a self-closing tag or a tag with an attribute.
 * An attribute name of one or two letters (except `id`) counts only with a quoted value, because "x<a y=3" may be typed maths.
 */
const sureStart = String.raw`!--|[!?][a-z[]|/[a-z]|${tagName}(?:\s*/>|\s+(?:id|[\w:.-]{3,})\s*=|${bareWords}\s+[\w:.-]+\s*=\s*["'])`;
/**
 * Matches every "<". Its groups capture what follows:
 * 1. the text that matches `sureStart`, if any
 * 2. otherwise a possible tag name
 * 3. the character after that tag's ">", if the tag has no attribute values.
 */
const signs = new RegExp(String.raw`<(?=(${sureStart})|(${tagName})(?:${bareWords}\s*>(.?)|\s*/|\s+[!-~])|)`, 'gi');

/**
 * True if the browser knows an element of this name. Names with a hyphen are excluded,
 * because the browser would accept "a-b" as a custom element.
 */
const isElement = (name: string) => !name.includes('-') && !(document.createElement(name) instanceof HTMLUnknownElement);
const isOperand = (character = '') => /[\w\p{N}\p{Script=Greek}]/u.test(character);

/**
 * Escapes each "<" that is a less-than sign rather than the start of an HTML tag, as
 * in "a<b 且 c>0". Real tags are left for the browser to parse.
 */
export function escapeSigns(markup: string) {
  const [opened, closed, lastEnd] = [new Map<string, number[]>(), new Set<number | undefined>(), markup.lastIndexOf('>')];
  for (const { index, 1: slash, 2: name } of markup.matchAll(/<(\/?)([a-z][\w:-]*)(?=\s*>|\s+\w)/gi)) {
    const places = opened.get(name!.toLowerCase()) ?? [];
    opened.set(name!.toLowerCase(), places);
    if (slash) closed.add(places.pop());
    else places.push(index);
  }
  /**
   * Decides whether a doubtful "<name" starts a tag. It does if it has a matching end tag.
   * Otherwise the name must be a known element, and a one-letter name must not be part of a formula such as "a<b>c".
   */
  const isTag = (name: string, next: string | undefined, place: number) => (next !== undefined && closed.has(place))
    || ((name.length > 1 || (next !== undefined && !(isOperand(markup[place - 1]) && isOperand(next)))) && isElement(name));
  return markup.replace(signs, (sign, sure?: string, name?: string, next?: string, place = 0) =>
    (place < lastEnd && (sure || (name && isTag(name, next, place))) ? sign : '&lt;'));
}

/**
 * Extracts the text from HTML. Each `<br>` becomes U+2028, and the start and end of each block become U+2029.
 * The HTML is parsed in a `<template>`, where scripts don't run and images don't load.
 */
function textOf(markup: string) {
  const template = document.createElement('template');
  // Escape each "&" that doesn't start a complete entity. Otherwise the browser would turn "&region=" in a URL into "®ion=".
  template.innerHTML = escapeSigns(markup).replace(/&(?![#\w]+;)/g, '&amp;')
    .replace(/<br\b/gi, '\u2028$&').replace(/<\/?(?:p|div|li|h[1-6])\b/gi, '\u2029$&')
    // Replace every tag with the empty element `<wbr>`, because deeply nested tags take
    // seconds to parse, and the parser reorders text in tables.
    .replace(/<\/?(?!style|script)[a-z][\w:-]*/gi, '<wbr');
  template.content.querySelectorAll('style, script').forEach((element) => element.remove());
  return template.content.textContent;
}

/** Converts a platform's HTML to one line of plain text. */
export const plainText = (markup?: string | null) => textOf(markup ?? '').replace(/\s+/g, ' ').trim();

/** Converts user-typed text, which an editor may have turned into HTML, to plain text for display or editing. Keeps line breaks. */
export function typedText(text: string) {
  // Replace "&nbsp;" with the placeholder U+FDD0 for now, so that a paragraph of only spaces isn't trimmed away.
  const words = textOf(text.replace(/&nbsp;/g, '\ufdd0'));
  // Adjacent block boundaries become a single line break. An otherwise empty block with a `<br>` becomes an empty line.
  const lines = words.includes('\u2029') ? words.trim().replace(/[\n\u2028]?\u2029[\u2029 \n]*/g, '\n') : words;
  return lines.replace(/\u2028\n?/g, '\n').replace(/\ufdd0/g, ' ');
}
