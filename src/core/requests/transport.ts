import { fetchText } from './fetchText';
import { report } from './slowRequests';
import type { Method } from './types';

/** An attempt that brought no reply, with what the server said instead, if anything. */
export class TransportError extends Error {
  constructor(readonly httpStatus: number, readonly body?: unknown) {
    super(`HTTP ${httpStatus}`);
  }
}

export interface Attempt {
  method: Method;
  /** A GET's address ends where the callback's name belongs. */
  url: string;
  body?: string;
  timeout: number;
}

const callbackName = () => `jsonp_${crypto.getRandomValues(new Uint32Array(2)).join('')}`;

/** Runs the reply's script under a random callback name, which is gone once the attempt has ended. */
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
    const timer = setTimeout(() => end(() => {
      reject(new TransportError(-1));
      // The reply may still come: nobody waits for it, and it must not fail loudly.
      scope[name] = () => delete scope[name];
    }), timeout);
    scope[name] = (reply: unknown) => end(() => resolve(reply));
    script.onerror = () => end(() => reject(new TransportError(0)));
    // It has run and called nobody: the answer was empty.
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

/** One attempt to get a reply. A reply that is no object counts as none. */
export async function attempt(call: Attempt): Promise<Record<string, unknown>> {
  const start = Date.now();
  const finished = (status: number, body?: unknown) =>
    report({ ...call, elapsed: Date.now() - start, status, body });
  try {
    const reply = await (call.method === 'GET' ? jsonp(call) : post(call));
    finished(200);
    if (typeof reply !== 'object' || reply === null || Array.isArray(reply)) throw new TransportError(200);
    return reply as Record<string, unknown>;
  } catch (error) {
    const failure = error as TransportError;
    if (failure.httpStatus !== 200) finished(failure.httpStatus, failure.body);
    throw failure;
  }
}
