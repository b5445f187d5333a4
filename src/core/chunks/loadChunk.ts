/** Thrown if a chunk is no longer on the server because of a newer release. Only reloading the app helps. */
export class ChunkGone extends Error {}

/** Name of the window event fired when a chunk fails to load; `detail` is the error. */
export const chunkFailed = 'chunkfailed';

const isStyle = (href: string) => href.endsWith('.css');
const isInPage = (selector: string, href: string) =>
  [...document.querySelectorAll<HTMLLinkElement>(selector)].some((link) => link.href === href);

/** Fetches a file into the browser's cache, from which the page then loads it. */
async function fetchFile(href: string) {
  const response = await fetch(href);
  const isGone = [404, 410].includes(response.status) || response.headers.get('Content-Type')?.startsWith('text/html');
  if (isGone) throw new ChunkGone(href);
  if (!response.ok) throw new Error(`${response.status} for ${href}`);
  await response.arrayBuffer();
}

/** Adds a style sheet and resolves once it has loaded, so that its component never appears unstyled. */
const addStyle = (href: string) =>
  new Promise<void>((resolve, reject) => {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href });
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error(`No style sheet at ${href}`));
    };
    document.head.append(link);
  });

/**
 * Loads a script or style sheet. If a style sheet fails, fetches it to find out why, because a
 * `<link>` reports no reason. If the fetch works, adds the style sheet again.
 */
const bring = (href: string) =>
  isStyle(href) ? addStyle(href).catch(() => fetchFile(href).then(() => addStyle(href))) : fetchFile(href);

const loads = new Map<string, Promise<void>>();

/** Loads each file once; a failed load is retried on the next call. */
function load(href: string) {
  let running = loads.get(href);
  if (!running) {
    // Skip files that the start page has already loaded.
    const isHere = isInPage(isStyle(href) ? 'link[rel=stylesheet]' : 'link[rel=modulepreload]', href);
    running = isHere ? Promise.resolve() : bring(href);
    loads.set(href, running);
    running.catch(() => loads.delete(href));
  }
  return running;
}

/**
 * Downloads all files of a chunk and only then imports it. The build wraps every `import()` in this function.
 * The reason is that many browsers never retry a failed `import()` until the page
 * is reloaded, whereas a failed download can be retried.
 */
export async function loadChunk<Part>(
  importPart: () => Promise<Part>,
  files: string[] = [],
  importer = document.baseURI,
): Promise<Part> {
  try {
    // Prefetch only over HTTP: files on the phone can't fail on the network, and `fetch` may not be allowed for them.
    if (/^https?:/.test(importer)) await Promise.all(files.map((file) => load(new URL(file, importer).href)));
    return await importPart();
  } catch (error) {
    window.dispatchEvent(new CustomEvent(chunkFailed, { detail: error }));
    throw error;
  }
}
