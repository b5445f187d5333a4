import { markRaw, type Component } from 'vue';
import type { Feature, ScreenLoader, ScreenState, Shell } from './types';

/** States without a dot share the empty one. */
export const shellOf = ({ name }: ScreenState) => (name.includes('.') ? name.split('.')[0]! : '');
const parentOf = (state: ScreenState) => state.name.split('.').slice(0, -1).join('.');

/** The features' states in one table. Where two share an address, a typed address opens the first. */
function statesOf(features: Feature[]): Map<string, ScreenState> {
  const byName = new Map<string, ScreenState>();
  for (const { states, screens, uncached = [], followsPupil = [], admits } of features) {
    const unknown = [...uncached, ...followsPupil].find((name) => !(name in states));
    if (unknown) throw new Error(`A feature tells of "${unknown}", but has no such state`);
    for (const [name, url] of Object.entries(states)) {
      if (byName.has(name)) throw new Error(`Two features have a state "${name}"`);
      byName.set(name, {
        name, url, screen: screens[name], followsPupil: followsPupil.includes(name), admits, ...(uncached.includes(name) && { cache: 'off' }),
      });
    }
  }
  return byName;
}

/** The app's states, their addresses and the screens that show them. */
export function createStateTable(features: Feature[], shells: Record<string, Shell>) {
  const byName = statesOf(features);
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
      // The browser keeps it with the place: two states may share an address.
      state: { screen: state.name },
    };
  }

  return { byName, fullPath, shownBy, addressOf };
}

/** Loads each screen's script once; a failed load is forgotten, so that the next try loads again. */
export function createScreenLoader() {
  const loads = new Map<ScreenLoader, Promise<Component>>();
  return ({ name, screen }: ScreenState): Promise<Component> => {
    if (!screen) throw new Error(`${name} has no screen`);
    const running = loads.get(screen);
    if (running) return running;
    const loaded = screen().then((module) => markRaw(module.default));
    loads.set(screen, loaded);
    loaded.catch(() => loads.delete(screen));
    return loaded;
  };
}
