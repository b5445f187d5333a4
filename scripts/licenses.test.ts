import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';

/** These ask for their notice only, which every build carries. */
const free = ['MIT', 'ISC', '0BSD', 'BSD-2-Clause', 'BSD-3-Clause', 'Apache-2.0'];

/** Looked at one by one, with what they contain of others: that goes into notices.md. */
const known = {
  '@mediabunny/mp3-encoder': 'MPL-2.0', dompurify: '(MPL-2.0 OR Apache-2.0)', mediabunny: 'MPL-2.0', qr: '(MIT OR Apache-2.0)',
};

it('ships no library whose licence nobody has looked at', () => {
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8')) as { packages: Record<string, { dev?: boolean; license?: string }> };
  const others = Object.entries(packages)
    .filter(([path, { dev, license = '' }]) => path && !dev && !free.includes(license))
    .map(([path, { license }]) => [path.replace('node_modules/', ''), license]);
  expect(Object.fromEntries(others)).toEqual(known);
});
