/**
 * Runs before the app, directly from the start page: chooses the source of the app's files (installed, a stored hot update, or a
 * remote URL) and loads them. It must not import anything, because a hot update replaces all other files.
 */

interface HotUpdate {
  version: string;
  sno: number;
  no: number;
  /** The folder of the unpacked web files. */
  path: string;
  /** Number of times the update was started without reaching a screen. Reset once a screen appears. */
  tries?: number;
}

/** Hot update state in local storage. The app's update service reads and writes it too. */
interface UpdateRecord {
  hotUpdate?: HotUpdate;
  /** Serial number of an update that failed to start; it isn't downloaded again. */
  refusedSno?: number;
}

/** The exports of a build's `js/app.js`. */
interface StartList {
  styles: string[];
  run: () => Promise<unknown>;
  /** Further files that the first screen needs. */
  ahead?: string[];
}

const conf = window.appConf!;
/** Name of the sub-app whose start page this is; undefined for the main app. */
const subApp = /\/module\/(\w+)\/www\//.exec(location.pathname)?.[1];
/** Storage key of the update record. A sub-app's key gets the same prefix as in `core/storage`. */
const recordKey = `${subApp ? `${subApp}:` : ''}appUpdateData`;

function readRecord(): UpdateRecord {
  try {
    return JSON.parse(window.localStorage.getItem(recordKey) ?? '') ?? {};
  } catch {
    return {};
  }
}

const changeRecord = (change: UpdateRecord) =>
  window.localStorage.setItem(recordKey, JSON.stringify({ ...readRecord(), ...change }));

/**
 * True if the update is for the installed build and its path is a local folder
 * named `<no>_<sno>` (build number and update serial number).
 */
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

const appFile = (folder: string, sno: number | string) =>
  new URL(`js/app.js?${sno}`, new URL(folder, document.baseURI)).href;

/** Loads and runs the app from `folder`. */
async function load(folder: string, update?: HotUpdate) {
  const original = conf.appVersion!;
  const { version, sno } = update ?? original;
  conf.appVersion = { ...original, version, sno: Number(sno) };
  const base = new URL(folder, document.baseURI);
  try {
    const { styles, run }: StartList = await import(/* @vite-ignore */ appFile(folder, sno));
    // Load the styles first, to avoid a flash of unstyled content.
    await Promise.all(styles.map((file) => loadStyle(new URL(file, base).href)));
    await run();
  } catch (error) {
    conf.appVersion = original;
    throw error;
  }
}

/** Shows the start page's reload button. (If this script itself fails to load, the page's `onerror` handler does the same.) */
function offerReload() {
  document.documentElement.dataset.failed = '';
}

const call = <T>(service: string, action: string, args: unknown[]) =>
  new Promise<T>((resolve, reject) =>
    window.deviceBridge!.exec((result) => resolve(result as T), reject, service, action, args),
  );

/**
 * Resolves on the native `deviceready` event. The event may fire before the app has loaded,
 * so it is also recorded on the root element for the app to read.
 */
const deviceReady = new Promise<void>((resolve) => {
  document.addEventListener(
    'deviceready',
    () => {
      document.documentElement.dataset.deviceReady = 'true';
      resolve();
    },
    { once: true },
  );
});

// The native app may call this before the app has loaded, so keep the URL for the app, which then replaces this function.
window.handleOpenURL = (address) => {
  window.openedAddress = address;
};

const report = (code: number) =>
  void deviceReady.then(() => call('AnalyticsPlugin', 'event', ['hot', 'load error', { code }])).catch(() => {});

const pathExists = 12;

/**
 * Copies an update to the temporary directory, because an iPhone's web view can read it only
 * there. Runs on every start, because iOS may empty that directory.
 * With `isSuspect`, an existing copy is replaced.
 */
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
 * Starts the app from a hot update. If the update fails twice to show a screen, it is discarded
 * and the installed files are used, so that the user isn't locked out.
 * One failure is tolerated, because the user may just have closed the app too early.
 */
async function startUpdate(update: HotUpdate) {
  const isCopied = Boolean(window.deviceBridge) && /iPhone|iPad|Mac|iPod/i.test(navigator.userAgent);
  const tries = (update.tries ?? 0) + 1;
  const giveUp = () => changeRecord({ hotUpdate: undefined, refusedSno: update.sno });
  /** Returns true if this is still the stored update, false if a newer one has replaced it. */
  const isInUse = () => readRecord().hotUpdate?.sno === update.sno;
  const setTries = (count: number) => isInUse() && changeRecord({ hotUpdate: { ...update, tries: count } });

  if (tries > mostTries) {
    giveUp();
    throw new Error('The update has shown no screen');
  }
  const folder = isCopied ? await copyToReadablePlace(update, tries > 1) : `${update.path}/`;
  setTries(tries);

  let hasShownScreen = false;
  document.addEventListener(
    'firstscreen',
    () => {
      hasShownScreen = true;
      setTries(0);
    },
    { once: true },
  );
  // If a lazily loaded chunk is missing or broken, count this start as a failed try.
  window.addEventListener('chunkfailed', () => {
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
    // Fall back to the installed files.
  }
  await load('').catch(offerReload);
}

/** Loads the native app's `deviceBridge.js` from the main app's folder. Sub-apps load the same file. */
async function loadDeviceBridge() {
  if (conf.terminalType !== 0 || window.deviceBridge) return;
  const settings = document.querySelector<HTMLScriptElement>('script[src$="js/conf.js"]')!;
  await new Promise<void>((resolve) => {
    const script = Object.assign(document.createElement('script'), {
      src: new URL('../deviceBridge.js', settings.src).href,
      onload: resolve,
      onerror: resolve,
    });
    document.head.append(script);
  });
}

/**
 * Preloads a file without running it. The file is fetched into the cache first,
 * because a browser may never retry a failed `<link>` preload.
 */
async function makeReady(href: string) {
  const response = await fetch(href);
  if (!response.ok) throw new Error(`${response.status} for ${href}`);
  await response.arrayBuffer();
  const isStyle = href.endsWith('.css');
  document.head.append(
    Object.assign(document.createElement('link'), {
      rel: isStyle ? 'preload' : 'modulepreload',
      ...(isStyle && { as: 'style', crossOrigin: '' }),
      href,
    }),
  );
}

/** If the main app is preloading this page in a frame, loads the files and then waits until the URL's hash names a screen to open. */
async function standBy() {
  if (location.hash !== '#/standby' || window.parent === window) return;
  // Hide the "can't open?" hint, which appears 20 s after the page loads. Otherwise
  // it would flash up when a preloaded sub-app is opened.
  const hint = document.querySelector<HTMLElement>('.stuck')!;
  hint.hidden = true;
  const opened = new Promise((resolve) => {
    window.addEventListener('hashchange', resolve, { once: true });
  });
  // On failure, mark the page as failed, so that the main app reloads it when the user opens it.
  const list: StartList | undefined = await import(/* @vite-ignore */ appFile('', conf.appVersion!.sno)).catch(
    offerReload,
  );
  // Ignore errors: missing files are requested again when the page is opened.
  list?.ahead?.forEach((href) => void makeReady(href).catch(() => {}));
  await opened;
  hint.hidden = false;
  // If the preloading failed only after the main app had opened this page, hide the failure, because the files are now requested again.
  delete document.documentElement.dataset.failed;
}

// The reload button submits a form, so that it works even if this script fails to load.
// Here, reload the page instead, which keeps the current route.
document.forms.namedItem('reload')?.addEventListener('submit', (event) => {
  event.preventDefault();
  location.reload();
});

// Settings are missing if a `js/conf.js` failed to load or has a syntax error. A sub-app may then have only the main app's,
// which lack `packageType`.
if (conf && (!subApp || conf.packageType !== undefined)) void standBy().then(loadDeviceBridge).then(start);
else offerReload();

export {};
