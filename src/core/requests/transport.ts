import { fetchText } from './fetchText';
import { report } from './slowRequests';
import type { Method } from './types';

/** An attempt that got no usable reply. `body` is what the server sent instead, if anything. */
export class TransportError extends Error {
  constructor(
    readonly httpStatus: number,
    readonly body?: unknown,
  ) {
    super(`HTTP ${httpStatus}`);
  }
}

export interface Attempt {
  method: Method;
  /** The request's URL. For a GET it ends with `callback=`, to which `jsonp` appends the callback's name. */
  url: string;
  body?: string;
  timeout: number;
}

const callbackName = () => `jsonp_${crypto.getRandomValues(new Uint32Array(2)).join('')}`;

/** Sends a JSONP request. The global callback has a random name and is deleted afterwards. */
export function jsonp({ url, timeout }: Attempt): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const scope = window as unknown as Record<string, unknown>;
    const name = callbackName();
    const script = document.createElement('script');
    const end = (settle: () => void) => {
      clearTimeout(timer);
      delete scope[name];
      script.remove();
      settle();
    };
    const timer = setTimeout(
      () =>
        end(() => {
          reject(new TransportError(-1));
          // Leave a no-op callback, so that a reply that arrives after the timeout doesn't throw.
          scope[name] = () => delete scope[name];
        }),
      timeout,
    );
    scope[name] = (reply: unknown) => end(() => resolve(reply));
    script.onerror = () => end(() => reject(new TransportError(0)));
    // If the script has run without calling the callback, the reply was empty.
    script.onload = () => end(() => reject(new TransportError(200)));
    script.src = url + name;
    document.head.append(script);
  });
}

async function post({ url, body, timeout }: Attempt): Promise<unknown> {
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
  const { ok, status, text } = await fetchText(url, timeout, { method: 'POST', headers, body }).catch(() => {
    throw new TransportError(-1);
  });
  if (!ok) throw new TransportError(status, parse(text));
  return parse(text);
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Converts a status that arrives as text, such as "0", to a number. Leaves any other value unchanged, because a word such as "error" must not count as success. */
export const readStatus = (status: unknown) => (/^-?\d+$/.test(String(status)) ? Number(status) : status);

/** Makes one attempt at a request. A reply that isn't an object counts as a transport failure. */
export async function attempt(call: Attempt): Promise<Record<string, unknown>> {
  const start = Date.now();
  const finished = (status: number, body?: unknown) => report({ ...call, elapsed: Date.now() - start, status, body });
  try {
    const reply = await (call.method === 'GET' ? jsonp(call) : post(call));
    finished(200);
    if (typeof reply !== 'object' || reply === null || Array.isArray(reply)) throw new TransportError(200);
    const { status, systime } = reply as Record<string, unknown>;
    // The server's time may come as text or null. Make null undefined, so that callers can default to the phone's clock.
    return { ...reply, status: readStatus(status), systime: Number(systime) || undefined };
  } catch (error) {
    const failure = error as TransportError;
    if (failure.httpStatus !== 200) finished(failure.httpStatus, failure.body);
    throw failure;
  }
}
