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

/** The route of a platform address, else the address without its query. */
function routeKey(url: string) {
  const [address, query = ''] = url.split('?');
  return url.includes('r=') ? new URLSearchParams(query).get('r') ?? address! : address!;
}

/** In an address, in JSON, or in JSON inside a JSON text. */
const secret = /([?&"](?:ssk|authssk|bvssk|hostSsk|cardID|pwd|oldpwd|newpwd|password|code|token|opToken|tokenCode)\\?"?[=:]\s*\\?"?)[^&"\\\s]*/gi;

/** Takes sessions, passwords and codes out of a text before it leaves the app. */
export const withoutSecrets = (text: string) => text.replace(secret, '$1***');

function finding({ status, elapsed, timeout, body }: FinishedCall) {
  if (status === 200) {
    if (elapsed < 10_000) return undefined;
    return elapsed < 20_000 ? 'time 10s+' : 'time 20s+';
  }
  if (elapsed >= timeout) return `timeout ${timeout}`;
  return `status:${status}${status === 500 && body ? `\n${JSON.stringify(body)}` : ''}`;
}

/** Tells the operators of slow and failing routes, at most five times in a row for each. */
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

/** Checks a finished call after its reply has reached the caller. */
export const report = (call: FinishedCall) => void setTimeout(() => check(call, Date.now()));
