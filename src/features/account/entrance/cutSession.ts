import { decoded } from '@/core/text/decoded';

/**
 * Removes the session (`ssk`) from the page's address and returns it, so that it stays
 * neither in sight nor in the browser's history. Does nothing unless the address has one of `paths`.
 */
export function cutSession(...paths: string[]) {
  const pattern = new RegExp(`^(#(?:${paths.join('|')})\\?(?:.*&)?)ssk=([^&]*)&?`);
  const ssk = pattern.exec(location.hash)?.[2];
  if (!ssk) return undefined;
  const hash = location.hash.replace(pattern, '$1').replace(/[?&]$/, '');
  // The router keeps its own copy of the address in the history's state.
  history.replaceState(history.state && { ...history.state, current: hash.slice(1) }, '', hash);
  return decoded(ssk);
}
