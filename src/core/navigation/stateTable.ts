import { markRaw, type Component } from 'vue';
import type { ScreenLoader, ScreenState, Shell } from './types';

export const shellOf = (state: ScreenState) => state.name.split('.')[0]!;
const parentOf = (state: ScreenState) => state.name.split('.').slice(0, -1).join('.');

/** The app's states, their addresses and the screens that show them. */
export function createStateTable(states: ScreenState[], shells: Record<string, Shell>) {
  const byName = new Map(states.map((state) => [state.name, state]));
  const parentState = (state: ScreenState) => byName.get(parentOf(state));

  function fullPath(state: ScreenState): string {
    const parent = parentState(state);
    const base = parent ? fullPath(parent) : shells[parentOf(state)]?.url ?? '';
    return base + state.url.split('?')[0];
  }

  /** The state whose screen a state shows: its own, or its parent's. */
  function shownBy(state: ScreenState): ScreenState {
    const parent = parentState(state);
    return state.screen || !parent ? state : shownBy(parent);
  }

  return { byName, fullPath, shownBy };
}

/** Where a state's parameters travel: in the path or after "?". Others are left out. */
export function addressOf({ name, url }: ScreenState, params: Record<string, unknown>) {
  const [path = '', query = ''] = url.split('?');
  const textsOf = (names: string[]) => Object.fromEntries(
    names.filter((key) => params[key] != null).map((key) => [key, String(params[key])]),
  );
  return {
    name,
    params: textsOf([...path.matchAll(/:(\w+)/g)].map(([, key]) => key!)),
    query: textsOf(query.split('&')),
  };
}

/** Loads each screen's script once; a failed load is forgotten, so that the next try loads again. */
export function createScreenLoader(screens: Record<string, ScreenLoader>, upcoming: ScreenLoader) {
  const loads = new Map<string, Promise<Component>>();
  return ({ screen = '' }: ScreenState): Promise<Component> => {
    const running = loads.get(screen);
    if (running) return running;
    const loaded = (screens[screen] ?? upcoming)().then((module) => markRaw(module.default));
    loads.set(screen, loaded);
    loaded.catch(() => loads.delete(screen));
    return loaded;
  };
}
