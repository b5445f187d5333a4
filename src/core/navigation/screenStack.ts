import { effectScope, reactive, shallowReactive, shallowRef, type Component, type EffectScope } from 'vue';
import type { ID } from '../requests/shape';
import { shellOf } from './stateTable';
import type { ScreenParams, ScreenState, Shell } from './types';

/** A screen instance. The last ten covered screens of the history stay alive, except those whose state is `uncached`. */
export interface OpenScreen {
  id: number;
  state: ScreenState;
  params: ScreenParams;
  component: Component;
  isVisible: boolean;
  /** True once the screen has been removed from the cache. It stays in the DOM until the transition has ended. */
  isGone: boolean;
}

/** A history entry. */
export interface Entry {
  state: ScreenState;
  params: ScreenParams;
  /** Position of this entry in the browser's own history. */
  position: number;
  /** Id of the pupil who was selected when the entry was opened. */
  pupil?: ID;
  screen?: OpenScreen;
}

const transitionTime = 350;
const mostKeptScreens = 10;

/** Creates the history and the cache of its screens. */
export function createScreenStack(shells: Record<string, Shell>, shownBy: (state: ScreenState) => ScreenState) {
  /** The history; the last entry is the current one. */
  const entries = shallowReactive<Entry[]>([]);
  const screens = reactive<OpenScreen[]>([]);
  const current = shallowRef<OpenScreen>();
  let lastId = 0;
  let shell: { name: string; scope: EffectScope } | undefined;

  function drop(entry?: Entry) {
    const screen = entry?.screen;
    if (!screen) return;
    entry.screen = undefined;
    if (entries.some((other) => other.screen === screen)) return;
    screen.isVisible = false;
    screen.isGone = true;
    setTimeout(() => {
      const index = screens.indexOf(screen);
      if (index >= 0) screens.splice(index, 1);
    }, transitionTime);
  }

  function enterShell(name: string) {
    if (shell?.name === name) return;
    shell?.scope.stop();
    for (const entry of entries) {
      if (shellOf(entry.state) !== name) drop(entry);
    }
    shell = { name, scope: effectScope(true) };
    shell.scope.run(() => shells[name]?.enter?.());
  }

  /** Creates the entry's screen, or reuses the one just left if the user moves between a parent state and its child states. */
  function build(entry: Entry, component: Component, left?: Entry) {
    const owner = shownBy(entry.state);
    const isInside = left?.screen && left.state !== entry.state && shownBy(left.state) === owner;
    if (isInside) return left.screen!;
    screens.push({
      id: ++lastId,
      state: owner,
      params: entry.params,
      component,
      isVisible: false,
      isGone: false,
    });
    return screens.at(-1)!;
  }

  /** Shows the screen of the last history entry, creating the screen if it isn't cached. */
  function show(component: Component, left?: Entry) {
    const entry = entries.at(-1)!;
    enterShell(shellOf(entry.state));
    entry.screen ??= build(entry, component, left);
    const before = current.value;
    if (before && before !== entry.screen) {
      before.isVisible = false;
      if (before.state.cache === 'off') entries.filter((other) => other.screen === before).forEach(drop);
    }
    entry.screen.isVisible = true;
    current.value = entry.screen;
    entries
      .filter((other) => other.screen && other !== entry)
      .slice(0, -mostKeptScreens)
      .forEach(drop);
  }

  return { entries, screens, current, show, drop };
}
