import { decoded } from '@/core/text/decoded';

/**
 * Removes the session parameter (`ssk`) from the URL and returns it, so that it is neither visible nor kept
 * in the browser's history. Does nothing unless the URL's hash path is one of `paths`.
 */
export function cutSession(...paths: string[]) {
  const pattern = new RegExp(`^(#(?:${paths.join('|')})\\?(?:.*&)?)ssk=([^&]*)&?`);
  const ssk = pattern.exec(location.hash)?.[2];
  if (!ssk) return undefined;
  const hash = location.hash.replace(pattern, '$1').replace(/[?&]$/, '');
  // Also update `current`, the router's own copy of the URL in the history state.
  history.replaceState(history.state && { ...history.state, current: hash.slice(1) }, '', hash);
  return decoded(ssk);
}
