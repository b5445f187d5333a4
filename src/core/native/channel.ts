/**
 * The one road to the phone: the native app puts `deviceBridge` on the page.
 * In a browser it is absent, and callers take their written fall-back.
 */
export interface DeviceBridge {
  exec(
    success: (result: unknown) => void,
    failure: (error: unknown) => void,
    service: string,
    action: string,
    args: unknown[],
  ): void;
  /** Services that this build of the native app carries. */
  services?: string[];
  /** Where the web view serves files of the phone to the page. */
  assetOrigin?: string;
}

declare global {
  interface Window {
    deviceBridge?: DeviceBridge;
  }
}

export function hasNative(service?: string) {
  const bridge = window.deviceBridge;
  if (!bridge) return false;
  return !service || !bridge.services || bridge.services.includes(service);
}

/** Calls a native action; rejects with the native side's own error. */
export function call<T = unknown>(service: string, action: string, args: unknown[] = []): Promise<T> {
  return new Promise((resolve, reject) => {
    if (!hasNative(service)) reject(new Error(`${service} is not on this device`));
    else window.deviceBridge!.exec((result) => resolve(result as T), reject, service, action, args);
  });
}

/** Calls an action whose success callback may come again and again. */
export function subscribe<T = unknown>(
  service: string,
  action: string,
  args: unknown[],
  onResult: (result: T) => void,
  onError: (error: unknown) => void = () => {},
) {
  if (hasNative(service)) window.deviceBridge!.exec((result) => onResult(result as T), onError, service, action, args);
}

export interface Progress {
  /** False while the whole length is unknown; `total` then says nothing. */
  lengthComputable: boolean;
  loaded: number;
  total: number;
}

/** Calls an action that reports how far it is before it gives its result. */
export function follow<T = unknown>(service: string, action: string, args: unknown[], onProgress: (progress: Progress) => void = () => {}) {
  return new Promise<T>((resolve, reject) => {
    if (!hasNative(service)) return reject(new Error(`${service} is not on this device`));
    subscribe(service, action, args, (result) => {
      const isReport = typeof result === 'object' && result !== null && 'lengthComputable' in result;
      if (isReport) onProgress(result as Progress);
      else resolve(result as T);
    }, reject);
  });
}

/** Calls an action whose outcome nobody waits for. */
export function send(service: string, action: string, args: unknown[] = []) {
  subscribe(service, action, args, () => {});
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
