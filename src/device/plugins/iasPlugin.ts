import { callNative, hasNative, sendToNative, subscribeNative } from '@/core/native/channel';
import type { ScannedCard } from './scannedCard';

const service = 'IasPlugin';

export interface ScanSession {
  /** Session that the native scanner uses to request a scanned card's data from the platform. */
  ssk: string;
  /** The classroom platform's domain. */
  host: string;
  /** The app's platform: 1 classroom, 2 academy. */
  from: 1 | 2;
}

/** An event from the running scanner: a scanned card, or a user action (1 leave, 2 submit, 3 pause). */
export type ScannerEvent = { type: 1; card: ScannedCard } | { type: 2; action: 1 | 2 | 3 };

const bare = (path: string) => (path.includes('file:') ? path.slice(path.indexOf('file:') + 6) : path);

const message = (code: 0 | -1, text: string, ms: number) => callNative<void>(service, 'sendEvent', [1, code, text, ms]);

/** Native recognition of printed answer sheets (cards). It reads one card from a photo, or scans many in a row with its own camera view. */
export const iasPlugin = {
  isThere: () => hasNative(service),

  /** Reads the card in the photo at `path`. Rejects with `{ status, msg }`; the statuses are listed in `RecognitionFailure`. */
  recognize({ path, ssk, host, from }: Partial<ScanSession> & { path: string }): Promise<ScannedCard> {
    if (!path || !ssk) return Promise.reject({ status: -1, msg: '参数错误' });
    return callNative(service, 'recognize', [bare(path), ssk, ...[host, from].filter(Boolean)]);
  },

  startScan: (
    { ssk, host, from }: ScanSession,
    onEvent: (event: ScannerEvent) => void,
    onError?: (error: unknown) => void,
  ) => subscribeNative(service, 'startScan', [ssk, host, from], onEvent, onError),

  /**
   * Accepts the scanned card, showing `text` unless it is empty, and lets scanning continue after `ms`. Without
   * a pause, the scanner would read the same card again and again.
   */
  accept: (text: string, ms = text ? 2500 : 2000) => message(0, text, ms),
  /** Rejects the scanned card, showing `text`. */
  refuse: (text: string) => message(-1, text, 2000),
  close: () => callNative<void>(service, 'sendEvent', [2, 0, '', 0]),
  setStatusLine: (text: string) => callNative<void>(service, 'sendEvent', [3, 0, text, 0]),

  /** Shows a dialog over the scanner; resolves with the number of the tapped button, counted from 1. */
  confirm: (text: string, { title = 'Confirm', buttons = ['OK', 'Cancel'], cancelable = true } = {}) =>
    callNative<number>(service, 'confirm', [text, title, buttons, cancelable]),
  showProgressDialog: (text: string) => sendToNative(service, 'showProgressDialog', [text]),
  hideProgressDialog: () => sendToNative(service, 'hideProgressDialog'),
};
