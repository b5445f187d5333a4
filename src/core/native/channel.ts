/**
 * The only channel to native code: the native app puts `deviceBridge` on the page.
 * In a browser it is absent, and callers use their fallback.
 */
export interface DeviceBridge {
  exec(
    success: (result: unknown) => void,
    failure: (error: unknown) => void,
    service: string,
    action: string,
    args: unknown[],
  ): void;
  /** Services included in this build of the native app. */
  services?: string[];
  /** Origin at which the web view serves the phone's files to the page. */
  assetOrigin?: string;
}

declare global {
  interface Window {
    deviceBridge?: DeviceBridge;
    /** Called by the native app with the URL that opened the app. */
    handleOpenURL?: (address: string) => void;
    /** The URL with which `handleOpenURL` was called before the app had loaded. */
    openedAddress?: string;
  }
}

export function hasNative(service?: string) {
  const bridge = window.deviceBridge;
  if (!bridge) return false;
  return !service || !bridge.services || bridge.services.includes(service);
}

/** Calls a native action; rejects with the native side's own error. */
export function callNative<T = unknown>(service: string, action: string, args: unknown[] = []): Promise<T> {
  return new Promise((resolve, reject) => {
    if (!hasNative(service)) reject(new Error(`${service} is not on this device`));
    else window.deviceBridge!.exec((result) => resolve(result as T), reject, service, action, args);
  });
}

/** Calls a native action whose success callback may fire repeatedly. */
export function subscribeNative<T = unknown>(
  service: string,
  action: string,
  args: unknown[],
  onResult: (result: T) => void,
  onError: (error: unknown) => void = () => {},
) {
  if (hasNative(service)) window.deviceBridge!.exec((result) => onResult(result as T), onError, service, action, args);
}

export interface Progress {
  /** False while the total length is unknown; `total` is then meaningless. */
  lengthComputable: boolean;
  loaded: number;
  total: number;
}

/** Calls a native action that reports progress before it returns its result. */
export function callNativeWithProgress<T = unknown>(
  service: string,
  action: string,
  args: unknown[],
  onProgress: (progress: Progress) => void = () => {},
) {
  return new Promise<T>((resolve, reject) => {
    if (!hasNative(service)) return reject(new Error(`${service} is not on this device`));
    subscribeNative(
      service,
      action,
      args,
      (result) => {
        const isReport = typeof result === 'object' && result !== null && 'lengthComputable' in result;
        if (isReport) onProgress(result as Progress);
        else resolve(result as T);
      },
      reject,
    );
  });
}

/** Calls a native action and ignores its outcome. */
export function sendToNative(service: string, action: string, args: unknown[] = []) {
  subscribeNative(service, action, args, () => {});
}

let ready: Promise<void> | undefined;

/** Resolves once the native side can be called; at once in a browser. */
export function deviceReady(): Promise<void> {
  ready ??= new Promise((resolve) => {
    if (!hasNative() || document.documentElement.dataset.deviceReady) resolve();
    else document.addEventListener('deviceready', () => resolve(), { once: true });
  });
  return ready;
}
