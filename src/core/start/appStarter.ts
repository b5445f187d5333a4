/**
 * Runs before the app, straight from the start page: decides where the app's
 * files come from (installed, a stored hot update, or a remote address) and
 * loads them. It may import nothing: a hot update replaces everything else.
 */

interface HotUpdate {
  version: string;
  sno: number;
  no: number;
  /** The folder of the unpacked web files. */
  path: string;
  /** How often it was started since it last showed a screen. */
  tries?: number;
}

/** Shared with the app's update service. */
interface UpdateRecord {
  hotUpdate?: HotUpdate;
  /** The serial of an update that did not work: it is not fetched again. */
  refusedSno?: number;
}

/** What `js/app.js` tells of a build. */
interface StartList {
  styles: string[];
  run: () => Promise<unknown>;
  /** What else the first screen needs. */
  ahead?: string[];
}

const conf = window.appConf!;
const recordKey = 'appUpdateData';

function readRecord(): UpdateRecord {
  try {
    return JSON.parse(window.localStorage.getItem(recordKey) ?? '') ?? {};
  } catch {
    return {};
  }
}

const changeRecord = (change: UpdateRecord) =>
  window.localStorage.setItem(recordKey, JSON.stringify({ ...readRecord(), ...change }));

/** A hot update lies on this device, below the folder that was named for it. */
function isUsable(update: HotUpdate | undefined): update is HotUpdate {
  if (!update?.path || Number(update.no) !== conf.appVersion!.no) return false;
  const segments = update.path.split(/[/\\]/);
  const { protocol, host } = new URL(update.path, location.href);
  const isLocal = !/^https?:/.test(protocol) || host === location.host;
  return isLocal && !segments.includes('..') && segments.includes(`${update.no}_${update.sno}`);
}

const isSafeRemote = (address: string) => /^https:|^http:\/\/(localhost|127\.0\.0\.1)(:|\/|$)/.test(address);

function loadStyle(href: string) {
  return new Promise<void>((resolve, reject) => {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href });
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error('A style sheet could not be loaded'));
    };
    document.head.append(link);
  });
}

const appFile = (folder: string, sno: number | string) => new URL(`js/app.js?${sno}`, new URL(folder, document.baseURI)).href;

/** Runs the app whose files lie below `folder`. */
async function load(folder: string, update?: HotUpdate) {
  const original = conf.appVersion!;
  const { version, sno } = update ?? original;
  conf.appVersion = { ...original, version, sno: Number(sno) };
  const base = new URL(folder, document.baseURI);
  try {
    const { styles, run }: StartList = await import(/* @vite-ignore */ appFile(folder, sno));
    // The styles come first: no flash of a bare page.
    await Promise.all(styles.map((file) => loadStyle(new URL(file, base).href)));
    await run();
  } catch (error) {
    conf.appVersion = original;
    throw error;
  }
}

/** The start page holds the offer, and shows it by itself when this script or the settings cannot be loaded. */
function offerReload() {
  document.documentElement.dataset.failed = '';
}

const call = <T>(service: string, action: string, args: unknown[]) =>
  new Promise<T>((resolve, reject) => window.deviceBridge!.exec((result) => resolve(result as T), reject, service, action, args));

/** The phone may be ready before the app has loaded, so the page keeps the news. */
const deviceReady = new Promise<void>((resolve) => {
  document.addEventListener('deviceready', () => {
    document.documentElement.dataset.deviceReady = 'true';
    resolve();
  }, { once: true });
});

const report = (code: number) =>
  void deviceReady.then(() => call('AnalyticsPlugin', 'event', ['hot', 'load error', { code }])).catch(() => {});

const pathExists = 12;

/** An iPhone's web view reads updates only from the temporary directory, which the phone may empty. */
async function copyToReadablePlace({ no, sno }: HotUpdate, isSuspect: boolean) {
  await deviceReady;
  const { cache, temporary } = await call<Record<'cache' | 'temporary', string>>('FilePlugin', 'directories', []);
  const [source, copy] = [`${cache}/${no}_${sno}`, `${temporary}/${no}_${sno}`];
  if (isSuspect) await call('FilePlugin', 'remove', [copy]).catch(() => {});
  await call('FilePlugin', 'copyDirectory', [source, copy]).catch((error) => {
    if (error.code !== pathExists) throw error;
  });
  return `${copy}/www/`;
}

const mostTries = 2;

/**
 * Starts a hot update. One that does not get as far as its first screen would lock the
 * user out: after the second try, for which an iPhone copies its files anew, the
 * installed files start, and the update is given up. The first may just have been closed too soon.
 */
async function startUpdate(update: HotUpdate) {
  const isCopied = Boolean(window.deviceBridge) && /iPhone|iPad|Mac|iPod/i.test(navigator.userAgent);
  const tries = (update.tries ?? 0) + 1;
  const giveUp = () => changeRecord({ hotUpdate: undefined, refusedSno: update.sno });
  /** A newer update may have taken its place meanwhile. */
  const isInUse = () => readRecord().hotUpdate?.sno === update.sno;
  const setTries = (count: number) => isInUse() && changeRecord({ hotUpdate: { ...update, tries: count } });

  if (tries > mostTries) {
    giveUp();
    throw new Error('The update has shown no screen');
  }
  const folder = isCopied ? await copyToReadablePlace(update, tries > 1) : `${update.path}/`;
  setTries(tries);

  let hasShownScreen = false;
  document.addEventListener('firstscreen', () => {
    hasShownScreen = true;
    setTries(0);
  }, { once: true });
  // A part that is loaded later is missing or broken.
  window.addEventListener('partfailed', () => {
    setTries(tries);
    if (!hasShownScreen && isInUse()) location.reload();
  });

  try {
    await load(folder, update);
  } catch (error) {
    report(isCopied ? tries + 2 : 0);
    if (tries < mostTries) return location.reload();
    giveUp();
    throw error;
  }
}

async function start() {
  const { hotUpdate } = readRecord();
  const update = isUsable(hotUpdate) ? hotUpdate : undefined;
  try {
    if (conf.openRemote && isSafeRemote(conf.remoteUrl ?? '')) return await load(`${conf.remoteUrl}/`, update);
    if (conf.terminalType === 0 && update) return await startUpdate(update);
  } catch {
    // The installed files are always there.
  }
  await load('').catch(offerReload);
}

/** The native app brings its bridge as a file of its own, beside the main app's start page also for a sub-app. */
async function loadDeviceBridge() {
  if (conf.terminalType !== 0 || window.deviceBridge) return;
  const settings = document.querySelector<HTMLScriptElement>('script[src$="js/conf.js"]')!;
  await new Promise<void>((resolve) => {
    const script = Object.assign(document.createElement('script'), { src: new URL('../deviceBridge.js', settings.src).href, onload: resolve, onerror: resolve });
    document.head.append(script);
  });
}

/** Loads a file without running it. A browser may keep a script that failed as failed for ever, so it comes into the cache first. */
async function makeReady(href: string) {
  const response = await fetch(href);
  if (!response.ok) throw new Error(`${response.status} for ${href}`);
  await response.arrayBuffer();
  const isStyle = href.endsWith('.css');
  document.head.append(Object.assign(document.createElement('link'), {
    rel: isStyle ? 'preload' : 'modulepreload', ...(isStyle && { as: 'style', crossOrigin: '' }), href,
  }));
}

/** The main app has this page stand ready, with its files loaded; it starts when its address says what to open. */
async function standBy() {
  if (location.hash !== '#/standby' || window.parent === window) return;
  // Without this, the start page's 20 s would run out while it is preloaded, and its hint would flash when it opens.
  const hint = document.querySelector<HTMLElement>('.stuck')!;
  hint.hidden = true;
  const opened = new Promise((resolve) => {
    window.addEventListener('hashchange', resolve, { once: true });
  });
  // Once it has failed it is loaded anew for whoever opens it.
  const list: StartList | undefined = await import(/* @vite-ignore */ appFile('', conf.appVersion!.sno)).catch(offerReload);
  // What does not arrive is asked for again when the page is opened.
  list?.ahead?.forEach((href) => void makeReady(href).catch(() => {}));
  await opened;
  hint.hidden = false;
}

// The button reaches the start page also without this script; with it, the place is kept.
document.forms.namedItem('reload')?.addEventListener('submit', (event) => {
  event.preventDefault();
  location.reload();
});

// Lost on the way, or with a mistake in them, the settings are missing.
if (conf) void standBy().then(loadDeviceBridge).then(start);
else offerReload();

export {};
