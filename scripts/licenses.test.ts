import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';

/** These licences require only a notice, which every build includes. */
const free = ['MIT', 'ISC', '0BSD', 'BSD-2-Clause', 'BSD-3-Clause', 'Apache-2.0'];

/** Libraries with other licences, each reviewed by hand. Third-party code inside them is listed in notices.md. */
const known = {
  '@mediabunny/mp3-encoder': 'MPL-2.0',
  dompurify: '(MPL-2.0 OR Apache-2.0)',
  mediabunny: 'MPL-2.0',
  qr: '(MIT OR Apache-2.0)',
};

it('ships no library with an unreviewed licence', () => {
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8')) as {
    packages: Record<string, { dev?: boolean; license?: string }>;
  };
  const others = Object.entries(packages)
    .filter(([path, { dev, license = '' }]) => path && !dev && !free.includes(license))
    .map(([path, { license }]) => [path.replace('node_modules/', ''), license]);
  expect(Object.fromEntries(others)).toEqual(known);
});
