import { wait } from '@/core/wait';
import { PartGone } from '@/core/parts/loadPart';
import { escapeSigns } from '@/core/text/markup';

const retryPause = 3000;

const forbidden = {
  FORBID_TAGS: ['form', 'input', 'button', 'textarea', 'select', 'iframe', 'object', 'embed', 'style', 'map'],
  // A named element becomes a property of the window, where it could pass for the phone's bridge.
  FORBID_ATTR: ['id', 'name'],
  ADD_TAGS: ['audio', 'source'],
  ADD_ATTR: ['controls', 'duration'],
};

/** Removes a picture's styles, whose sizes were made for paper, and gives it a name for screen readers if it has none. */
function adaptPicture(picture: HTMLImageElement) {
  picture.removeAttribute('style');
  if (!picture.alt) picture.alt = '图片';
}

/** Texts wait for it, also while the line is down. */
async function loadPurifier() {
  for (;;) {
    try {
      return (await import('dompurify')).default;
    } catch (error) {
      if (error instanceof PartGone) throw error;
      await wait(retryPause);
    }
  }
}

/** Keeps ordinary tags, inline styles, pictures and audio of a platform's markup. */
export async function sanitise(html: string) {
  if (!/[<&]/.test(html)) return html;
  const DOMPurify = await loadPurifier();
  const body = DOMPurify.sanitize(escapeSigns(html), { ...forbidden, RETURN_DOM: true }) as HTMLElement;
  body.querySelectorAll('img').forEach(adaptPicture);
  return body.innerHTML;
}
