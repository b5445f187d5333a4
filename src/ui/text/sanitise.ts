import { wait } from '@/core/wait';
import { ChunkGone } from '@/core/chunks/loadChunk';

const retryPause = 3000;

/** Loads the purifier, retrying for as long as the network is down. */
async function loadPurifier() {
  for (;;) {
    try {
      return await import('./purify');
    } catch (error) {
      if (error instanceof ChunkGone) throw error;
      await wait(retryPause);
    }
  }
}

/**
 * Sanitises a platform's HTML, keeping ordinary tags, inline styles, images and audio. Pictures without `alt` get
 * `defaultAlt`; omit it for HTML that is edited and sent back.
 */
export async function sanitise(html: string, defaultAlt?: string) {
  if (!/[<&]/.test(html)) return html;
  const { purify } = await loadPurifier();
  return purify(html, defaultAlt);
}
