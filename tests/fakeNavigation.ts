import { vi } from 'vitest';
import { setNavigation, type Navigation } from '@/core/navigation';

/** Installs a fake navigation that only records calls, and returns the mock of `go(state, params, how)`. */
export function fakeNavigation(more: Partial<Navigation> = {}) {
  const go = vi.fn();
  const open: Navigation['open'] = async ({ state, params }, how) => go(state, params, ...(how ? [how] : []));
  setNavigation({ go, open, clearHistory: vi.fn(), prepare: vi.fn(), ...more } as unknown as Navigation);
  return go;
}
