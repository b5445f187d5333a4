import type { QuestionAnswer } from './answers';
import { needsUpload, type Join } from './pieces';

/**
 * Reduces an answer's HTML to its text and file names. Only these can be compared, because
 * the platforms rewrite the HTML and move files to other servers.
 */
function contentOf(markup: string) {
  if (!markup) return '';
  const { body } = new DOMParser().parseFromString(markup.replace(/<br\b[^>]*>/gi, '\n'), 'text/html');
  const files = [...body.querySelectorAll('[src]')].map((element) =>
    element.getAttribute('src')!.split(/[?#]/)[0]!.split('/').at(-1),
  );
  return [body.textContent.replace(/\s+/g, ' ').trim(), ...files].join('\n');
}

/**
 * Returns an answer's normalised content (its "form"), so that answers can be compared
 * regardless of their HTML. Pieces that aren't uploaded yet are ignored.
 */
export const formOf = ({ items }: QuestionAnswer, join: Join) =>
  JSON.stringify(
    items.map(({ chosen, parts }) => [
      chosen.map(String).sort(),
      parts.map((pieces) => contentOf(join(pieces.filter((piece) => !needsUpload(piece))))),
    ]),
  );
