import type { QuestionAnswer } from './answers';
import { isWaiting, type Join } from './pieces';

/** Text, and the names of pictures and recordings: platforms move files to other servers and write markup anew. */
function contentOf(markup: string) {
  if (!markup) return '';
  const { body } = new DOMParser().parseFromString(markup.replace(/<br\b[^>]*>/gi, '\n'), 'text/html');
  const files = [...body.querySelectorAll('[src]')].map((element) => element.getAttribute('src')!.split(/[?#]/)[0]!.split('/').at(-1));
  return [body.textContent.replace(/\s+/g, ' ').trim(), ...files].join('\n');
}

/** What an answer says, however it is written down: answers of one form are the same. What is not uploaded yet does not count. */
export const formOf = ({ items }: QuestionAnswer, join: Join) => JSON.stringify(items.map(({ chosen, parts }) => [
  chosen.map(String).sort(),
  parts.map((pieces) => contentOf(join(pieces.filter((piece) => !isWaiting(piece))))),
]));
