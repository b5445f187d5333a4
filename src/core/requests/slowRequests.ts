import { analytics } from '../native/system';
import type { Method } from './types';

export interface FinishedCall {
  method: Method;
  url: string;
  timeout: number;
  elapsed: number;
  status: number;
  body?: unknown;
}

const quietPeriod = 600_000;
const longestSeries = 5;
const routes = new Map<string, { lastTime: number; count: number }>();

const isPlatformCall = (url: string) => /.(r=|&app=)/.test(url);

/** Returns the route of a platform URL, or any other URL without its query. */
function routeKey(url: string) {
  const [address, query = ''] = url.split('?');
  return url.includes('r=') ? (new URLSearchParams(query).get('r') ?? address!) : address!;
}

/** Matches a secret in a URL, in JSON, or in JSON nested in a JSON string. */
const secret =
  /([?&"](?:ssk|authssk|bvssk|hostSsk|cardID|pwd|oldpwd|newpwd|password|code|token|opToken|tokenCode)\\?"?[=:]\s*\\?"?)[^&"\\\s]*/gi;

/** Masks sessions, passwords and codes in a text before it is reported. */
export const withoutSecrets = (text: string) => text.replace(secret, '$1***');

function finding({ status, elapsed, timeout, body }: FinishedCall) {
  if (status === 200) {
    if (elapsed < 10_000) return undefined;
    return elapsed < 20_000 ? 'time 10s+' : 'time 20s+';
  }
  if (elapsed >= timeout) return `timeout ${timeout}`;
  return `status:${status}${status === 500 && body ? `\n${JSON.stringify(body)}` : ''}`;
}

/** Reports slow and failing requests to analytics, at most five times in a row per route. */
function check(call: FinishedCall, now: number) {
  if (!isPlatformCall(call.url)) return;
  const found = finding(call);
  if (!found) return;
  const key = routeKey(call.url);
  const entry = routes.get(key);
  const lines = [location.hash.slice(1).split('?')[0], found];
  if (!entry && call.elapsed >= 10_000 && call.method !== 'POST') lines.push(call.url);
  const isNewSeries = !entry || now - entry.lastTime > quietPeriod;
  if (!isNewSeries && entry.count >= longestSeries) return;
  routes.set(key, { lastTime: now, count: isNewSeries ? 1 : entry.count + 1 });
  analytics.exception(key, withoutSecrets(lines.join('\n')));
}

/** Reports a finished request if it was slow or failed. The check is deferred, so that the caller gets its reply first. */
export const report = (call: FinishedCall) => void setTimeout(() => check(call, Date.now()));
