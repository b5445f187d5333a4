import { markRaw, type Component } from 'vue';
import type { Feature, ScreenLoader, ScreenState, Shell } from './types';

/**
 * Returns the name of a state's shell (its group of screens): the text before the
 * first dot, such as "main". Returns '' if there is no dot.
 */
export const shellOf = ({ name }: ScreenState) => (name.includes('.') ? name.split('.')[0]! : '');
const parentOf = (state: ScreenState) => state.name.split('.').slice(0, -1).join('.');

/** Collects the features' states by name. If two states have the same URL, typing that URL opens the first state. */
function statesOf(features: Feature[]): Map<string, ScreenState> {
  const byName = new Map<string, ScreenState>();
  for (const { states, screens, uncached = [], followsPupil = [], inner = [], admits } of features) {
    const unknown = [...uncached, ...followsPupil, ...inner].find((name) => !(name in states));
    if (unknown) throw new Error(`A feature tells of "${unknown}", but has no such state`);
    for (const [name, url] of Object.entries(states)) {
      if (byName.has(name)) throw new Error(`Two features have a state "${name}"`);
      byName.set(name, {
        name,
        url,
        screen: screens[name],
        followsPupil: followsPupil.includes(name),
        isInner: inner.includes(name),
        admits,
        ...(uncached.includes(name) && { cache: 'off' }),
      });
    }
  }
  return byName;
}

/** Creates the table of the app's states, their URLs and their screens. */
export function createStateTable(features: Feature[], shells: Record<string, Shell>) {
  const byName = statesOf(features);
  const parentState = (state: ScreenState) => byName.get(parentOf(state));

  function fullPath(state: ScreenState): string {
    const parent = parentState(state);
    const base = parent ? fullPath(parent) : (shells[parentOf(state)]?.url ?? '');
    return base + state.url.split('?')[0];
  }

  /** Returns the state that provides the screen: the state itself, or its nearest ancestor with a screen. */
  function shownBy(state: ScreenState): ScreenState {
    const parent = parentState(state);
    return state.screen || !parent ? state : shownBy(parent);
  }

  /** Returns the names of a state's query parameters, including those of its ancestors. */
  function queryNames(state: ScreenState): string[] {
    const parent = parentState(state);
    return [...(state.url.split('?')[1]?.split('&') ?? []), ...(parent ? queryNames(parent) : [])];
  }

  /** Builds a state's router location, with each parameter in the path or the query. Undeclared parameters are left out. */
  function addressOf(state: ScreenState, params: Record<string, unknown>) {
    const pathNames = [...fullPath(state).matchAll(/:(\w+)/g)].map(([, name]) => name!);
    const given = queryNames(state).filter((name) => params[name] != null);
    return {
      name: state.name,
      // A path segment cannot be empty, so use a space for a missing value.
      params: Object.fromEntries(pathNames.map((name) => [name, String(params[name] ?? '') || ' '])),
      query: Object.fromEntries(given.map((name) => [name, String(params[name])])),
      // Store the state's name in the browser's history entry, because two states may have the same URL.
      state: { screen: state.name },
    };
  }

  return { byName, fullPath, shownBy, addressOf };
}

/** Returns a function that loads each screen's chunk once. A failed load isn't cached, so the next call retries. */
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
