/** A newer release has taken this file's place: only opening the app anew helps. */
export class PartGone extends Error {}

/** Tells what could not be loaded, as `detail`. */
export const partFailed = 'partfailed';

const isStyle = (href: string) => href.endsWith('.css');
const isInPage = (selector: string, href: string) =>
  [...document.querySelectorAll<HTMLLinkElement>(selector)].some((link) => link.href === href);

/** Brings a file into the browser's cache, from where the page takes it. */
async function fetchFile(href: string) {
  const response = await fetch(href);
  const isGone = [404, 410].includes(response.status) || response.headers.get('Content-Type')?.startsWith('text/html');
  if (isGone) throw new PartGone(href);
  if (!response.ok) throw new Error(`${response.status} for ${href}`);
  await response.arrayBuffer();
}

/** Lets the page take on a style sheet before what it is for appears. */
const addStyle = (href: string) => new Promise<void>((resolve, reject) => {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href });
  link.onload = () => resolve();
  link.onerror = () => {
    link.remove();
    reject(new Error(`No style sheet at ${href}`));
  };
  document.head.append(link);
});

/** A style sheet does not tell why it failed, so it is fetched then. */
const bring = (href: string) => (isStyle(href) ? addStyle(href).catch(() => fetchFile(href).then(() => addStyle(href))) : fetchFile(href));

const loads = new Map<string, Promise<void>>();

/** Each file once, but for those that failed. */
function load(href: string) {
  let running = loads.get(href);
  if (!running) {
    // The start page has brought the first ones.
    const isHere = isInPage(isStyle(href) ? 'link[rel=stylesheet]' : 'link[rel=modulepreload]', href);
    running = isHere ? Promise.resolve() : bring(href);
    loads.set(href, running);
    running.catch(() => loads.delete(href));
  }
  return running;
}

/**
 * Stands before each `import()` of a built app. Many browsers keep a module that failed once as failed for as long as
 * the page is open, and with it all that needs it. So nothing is imported before all its files are there.
 */
export async function loadPart<Part>(importPart: () => Promise<Part>, files: string[] = [], importer = document.baseURI): Promise<Part> {
  try {
    // Files of the phone itself are never lost on the way, and need not allow to be fetched.
    if (/^https?:/.test(importer)) await Promise.all(files.map((file) => load(new URL(file, importer).href)));
    return await importPart();
  } catch (error) {
    window.dispatchEvent(new CustomEvent(partFailed, { detail: error }));
    throw error;
  }
}
