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
}

interface Source {
  /** Put in front of the app's files. */
  prefix: string;
  update?: HotUpdate;
}

const conf = window.appConf!;
const installed: Source = { prefix: '' };

function storedUpdate(): HotUpdate | undefined {
  try {
    return JSON.parse(window.localStorage.getItem('appUpdateData') ?? '').hotUpdate;
  } catch {
    return undefined;
  }
}

/** A hot update lies on this device, below the folder that was named for it. */
function isUsable(update: HotUpdate | undefined): update is HotUpdate {
  if (!update?.path || Number(update.no) !== conf.appVersion!.no) return false;
  const segments = update.path.split(/[/\\]/);
  const { protocol, host } = new URL(update.path, location.href);
  const isLocal = !/^https?:/.test(protocol) || host === location.host;
  return isLocal && !segments.includes('..') && segments.includes(`${update.no}_${update.sno}`);
}

const isSafeRemote = (address: string) => /^https:|^http:\/\/(localhost|127\.0\.0\.1)(:|\/|$)/.test(address);

function chooseSource(): Source {
  const update = storedUpdate();
  if (conf.openRemote && isSafeRemote(conf.remoteUrl ?? '')) {
    return { prefix: `${conf.remoteUrl}/`, update: isUsable(update) ? update : undefined };
  }
  if (conf.terminalType === 0 && isUsable(update)) return { prefix: `${update.path}/`, update };
  return installed;
}

function loadFile<T extends HTMLElement>(element: T) {
  return new Promise<void>((resolve, reject) => {
    element.onload = () => resolve();
    element.onerror = () => {
      element.remove();
      reject(new Error('A start file could not be loaded'));
    };
    document.head.append(element);
  });
}

async function load({ prefix, update }: Source) {
  const { version, sno } = update ?? conf.appVersion!;
  const style = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: `${prefix}css/app.css?${sno}` });
  const script = Object.assign(document.createElement('script'), { type: 'module', src: `${prefix}js/app.js?${sno}` });
  const original = conf.appVersion!;
  conf.appVersion = { ...original, version, sno: Number(sno) };
  try {
    // Both travel together, but the script runs only once the styles are there: no flash of a bare page.
    document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href: script.src }));
    await loadFile(style);
    await loadFile(script);
  } catch (error) {
    style.remove();
    conf.appVersion = original;
    throw error;
  }
}

/** The start page holds the offer, and shows it by itself when this script or the settings cannot be loaded. */
function offerReload() {
  document.documentElement.dataset.failed = '';
}

const call = (service: string, action: string, args: unknown[]) =>
  new Promise<any>((resolve, reject) => window.deviceBridge!.exec(resolve, reject, service, action, args));

/** The phone may be ready before the app has loaded, so the page keeps the news. */
const deviceReady = new Promise<void>((resolve) => {
  document.addEventListener('deviceready', () => {
    document.documentElement.dataset.deviceReady = 'true';
    resolve();
  }, { once: true });
});

const pathExists = 12;
/** How the update came to its place, for the error report: 0 as it lay, 1 copied, 2 copied at an earlier start. */
let copyCode = 0;

/** An iPhone's web view reads updates only from the temporary directory. */
async function copyToReadablePlace(update: HotUpdate): Promise<Source> {
  await deviceReady;
  const folder = `${update.no}_${update.sno}`;
  const { cache, temporary } = await call('FilePlugin', 'directories', []);
  try {
    await call('FilePlugin', 'copyDirectory', [`${cache}/${folder}`, `${temporary}/${folder}`]);
    copyCode = 1;
  } catch (error) {
    if ((error as { code?: number }).code !== pathExists) throw error;
    copyCode = 2;
  }
  return { update, prefix: `${temporary}/${folder}/www/` };
}

async function start() {
  let source = chooseSource();
  const needsCopy = source.update && !conf.openRemote && window.deviceBridge && /iPhone|iPad|Mac|iPod/i.test(navigator.userAgent);
  if (needsCopy) source = await copyToReadablePlace(source.update!).catch(() => installed);
  try {
    await load(source);
  } catch {
    if (source === installed) return offerReload();
    void deviceReady.then(() => call('AnalyticsPlugin', 'event', ['hot', 'load error', { code: copyCode }])).catch(() => {});
    await load(installed).catch(offerReload);
  }
}

/** The native app brings its bridge as a file of its own. */
async function loadDeviceBridge() {
  if (conf.terminalType !== 0 || window.deviceBridge) return;
  await loadFile(Object.assign(document.createElement('script'), { src: 'deviceBridge.js' })).catch(() => {});
}

// Without the settings the start page has already offered to try again.
if (conf) void loadDeviceBridge().then(start);

export {};
