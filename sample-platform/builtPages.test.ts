/*
 * Checks the policy from `builtPages` against the server addresses in the shipped `conf.js`, which
 * it runs in a new context with a stub `window` to collect them.
 */
import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import { expect, it } from 'vitest';
import { policy } from './builtPages';

it('the content security policy lists every server that sends JSONP replies', () => {
  const window = { appConf: {} as any };
  runInNewContext(readFileSync('www/js/conf.js', 'utf8'), { window });
  const { domain, domain_sv, agreementHost, subAppHosts } = window.appConf;
  const servers = [
    domain,
    domain_sv,
    agreementHost,
    ...Object.values<string[]>(subAppHosts).map(([production]) => production),
  ];
  // The added space demands a complete entry, so a longer host name that merely starts with this
  // origin doesn't count.
  expect(servers.map((address) => new URL(address).origin).filter((origin) => !policy.includes(`${origin} `))).toEqual(
    [],
  );
});
