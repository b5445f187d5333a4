import { markRaw, type Component } from 'vue';
import type { ScreenLoader, ScreenState, Shell } from './types';

/** States without a dot share the empty one. */
export const shellOf = ({ name }: ScreenState) => (name.includes('.') ? name.split('.')[0]! : '');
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

  /** What travels after "?": the state's own parameters and those of the states around it. */
  function queryNames(state: ScreenState): string[] {
    const parent = parentState(state);
    return [...(state.url.split('?')[1]?.split('&') ?? []), ...(parent ? queryNames(parent) : [])];
  }

  /** Where a state's parameters travel: in the path or after "?". Others are left out. */
  function addressOf(state: ScreenState, params: Record<string, unknown>) {
    const pathNames = [...fullPath(state).matchAll(/:(\w+)/g)].map(([, name]) => name!);
    const given = queryNames(state).filter((name) => params[name] != null);
    return {
      name: state.name,
      // An address has no empty segments.
      params: Object.fromEntries(pathNames.map((name) => [name, String(params[name] ?? '') || ' '])),
      query: Object.fromEntries(given.map((name) => [name, String(params[name])])),
    };
  }

  return { byName, fullPath, shownBy, addressOf };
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
