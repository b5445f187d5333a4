import DOMPurify from 'dompurify';
import { escapeSigns } from '@/core/text/markup';

const forbidden = {
  FORBID_TAGS: ['form', 'input', 'button', 'textarea', 'select', 'iframe', 'object', 'embed', 'style', 'map'],
  // Prevent DOM clobbering: an element with an id or name becomes a `window` property and could pose as `deviceBridge`.
  // Classes, and Vue's `data-v-…`, would apply the app's own styles.
  FORBID_ATTR: ['id', 'name', 'class'],
  ALLOW_DATA_ATTR: false,
  ADD_TAGS: ['audio', 'source'],
  ADD_ATTR: ['controls', 'duration'],
};

const deepest = 8;
/**
 * The styles that text may need to be readable, such as white text on a dark background. None of them slows the layout down.
 * On iPhones, the one that shows a background only within the letters has a prefix.
 */
const plainStyle = /^(-webkit-)?(color|background|font-weight|text-align)/;

/**
 * Removes columns, grids, and most styles within eight other styled elements. If elements with certain styles are nested, each
 * level at least doubles the time that the browser needs for the layout, so a short text could hang the app.
 */
function dropSlowStyles(body: HTMLElement) {
  const depths = new Map<Element, number>();
  for (const part of body.querySelectorAll<HTMLElement>('[style]')) {
    const around = part.parentElement!.closest('[style]');
    const depth = ((around && depths.get(around)) ?? 0) + 1;
    depths.set(part, depth);
    // In old browsers, the parts of a formula have no `style`.
    if (!part.style) part.removeAttribute('style');
    else if (depth > deepest) {
      for (const property of [...part.style]) if (!plainStyle.test(property)) part.style.removeProperty(property);
    } else {
      part.style.columns = '';
      // The bracket finds `var(…)`, which can stand for a grid.
      if (/grid|\(/.test(part.style.display)) part.style.display = '';
    }
  }
}

/**
 * Replaces fractions and ruby texts within eight others by their content, because they slow the layout down like nested styles.
 * Their content must stay: pinyin without closing tags is nested, too.
 */
function unwrapDeepest(body: HTMLElement) {
  for (const tag of ['mfrac ', 'ruby '])
    for (const part of body.querySelectorAll(tag.repeat(deepest + 1))) part.replaceWith(...part.childNodes);
}

/** Does the work of `sanitise`, which loads this file only when there is HTML to show. */
export function purify(html: string, defaultAlt?: string) {
  const body = DOMPurify.sanitize(escapeSigns(html), { ...forbidden, RETURN_DOM: true }) as HTMLElement;
  for (const picture of body.querySelectorAll('img')) {
    // A picture's styles hold sizes made for paper.
    picture.removeAttribute('style');
    if (defaultAlt && !picture.alt) picture.alt = defaultAlt;
  }
  // On iPhones, any part of a formula can be a link. `RichText` doesn't see it, so it would replace the app.
  for (const part of body.querySelectorAll('math, math *')) part.removeAttribute('href');
  dropSlowStyles(body);
  unwrapDeepest(body);
  return body.innerHTML;
}
