import { wait } from '@/core/wait';
import { PartGone } from '@/core/parts/loadPart';
import { escapeSigns } from '@/core/text/markup';

const retryPause = 3000;

const forbidden = {
  FORBID_TAGS: ['form', 'input', 'button', 'textarea', 'select', 'iframe', 'object', 'embed', 'style', 'map'],
  // Prevent DOM clobbering: an element with an id or name becomes a `window` property and could pose as `deviceBridge`.
  FORBID_ATTR: ['id', 'name'],
  ADD_TAGS: ['audio', 'source'],
  ADD_ATTR: ['controls', 'duration'],
};

/** Removes an image's inline style, because its sizes were meant for print. Also adds an `alt` text for screen readers if there is none. */
function adaptPicture(picture: HTMLImageElement) {
  picture.removeAttribute('style');
  if (!picture.alt) picture.alt = '图片';
}

/** Loads DOMPurify, retrying for as long as the network is down. */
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

/** Sanitises a platform's HTML, keeping ordinary tags, inline styles, images and audio. */
export async function sanitise(html: string) {
  if (!/[<&]/.test(html)) return html;
  const DOMPurify = await loadPurifier();
  const body = DOMPurify.sanitize(escapeSigns(html), { ...forbidden, RETURN_DOM: true }) as HTMLElement;
  body.querySelectorAll('img').forEach(adaptPicture);
  return body.innerHTML;
}
