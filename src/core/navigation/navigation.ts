import { computed, effectScope, markRaw, reactive, ref, shallowReactive, shallowRef, type Component, type EffectScope } from 'vue';
import { createRouter, isNavigationFailure, type RouteLocationNormalized, type Router, type RouterHistory } from 'vue-router';
import { isBackHeld, pressBack } from './backButton';
import { createScreenLoader, createStateTable, shellOf } from './stateTable';
import type { ScreenLoader, ScreenParams, ScreenState, Shell } from './types';

/** A built screen. It outlives its place on top while the history still names it, unless its state says otherwise. */
export interface Screen {
  id: number;
  state: ScreenState;
  params: ScreenParams;
  component: Component;
  isVisible: boolean;
  /** Out of use; on the page only until the transition has ended. */
  isGone: boolean;
}

/** A place in the history. */
interface Entry {
  state: ScreenState;
  params: ScreenParams;
  /** Where the browser's own history stands at this place. */
  position: number;
  screen?: Screen;
}

export interface NavigationOptions {
  states: ScreenState[];
  shells: Record<string, Shell>;
  screens: Record<string, ScreenLoader>;
  homeState: string;
  /** Where an address leads that names no state. */
  startState: string;
  /** Shown for states whose screen is still to come. */
  upcoming: ScreenLoader;
  history: RouterHistory;
  onLoadError: (error: unknown) => void;
  /** Shown while a script takes longer than a moment. */
  slowLoad: { show: () => void; hide: () => void };
}

export interface GoOptions {
  /** Takes the place of the current screen in the history. */
  replace?: boolean;
  animate?: boolean;
}

export type Direction = 'forward' | 'back' | 'none';

const transitionTime = 350;
const mostKeptScreens = 10;

export function createNavigation(options: NavigationOptions) {
  const { states, shells, history } = options;
  const { byName, fullPath, shownBy, addressOf } = createStateTable(states, shells);
  const loadScreen = createScreenLoader(options.screens, options.upcoming);
  const load = (state: ScreenState) => loadScreen(shownBy(state));

  /** The user is at the last one. */
  const entries = shallowReactive<Entry[]>([]);
  const screens = reactive<Screen[]>([]);
  const direction = ref<Direction>('none');
  const current = shallowRef<Screen>();

  let lastId = 0;
  let position = 0;
  let shell: { name: string; scope: EffectScope } | undefined;
  /** What the running navigation was asked for; absent when the browser's own buttons move. */
  let request: { kind: 'go' | 'replace' | 'back' | 'stay'; entry?: number; animate: boolean } | undefined;
  let browserMove = 0;
  let lastTicket = 0;
  let running: Promise<unknown> = Promise.resolve();

  const router: Router = createRouter({
    history,
    routes: [
      ...states.map((state) => ({
        name: state.name,
        path: fullPath(state),
        component: {},
      })),
      { path: '/:rest(.*)*', redirect: () => ({ name: options.startState, params: {} }) },
    ],
  });

  /** Tells the user that a script is on its way when that takes more than a moment. */
  async function loadInSight(state: ScreenState) {
    let hide = () => {};
    const slow = setTimeout(() => {
      options.slowLoad.show();
      hide = () => options.slowLoad.hide();
    }, 100);
    try {
      return await load(state);
    } finally {
      clearTimeout(slow);
      hide();
    }
  }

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

  /** A state and its parent have one screen, which stays while the user moves between them. */
  function build(entry: Entry, component: Component, left?: Entry) {
    const owner = shownBy(entry.state);
    const isInside = left?.screen && left.state !== entry.state && shownBy(left.state) === owner;
    if (isInside) return left.screen!;
    screens.push({
      id: ++lastId, state: owner, params: entry.params, component, isVisible: false, isGone: false,
    });
    return screens.at(-1)!;
  }

  /** Shows the last entry, with a new screen where none was kept. */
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
    entries.filter((other) => other.screen && other !== entry).slice(0, -mostKeptScreens).forEach(drop);
  }

  const paramsOf = (to: RouteLocationNormalized): ScreenParams => ({
    ...(to.query as ScreenParams),
    ...Object.fromEntries(Object.entries(to.params).map(([name, text]) => [name, String(text).trim()])),
  });

  history.listen((_to, _from, { delta }) => {
    browserMove = delta;
  });

  const loadedFor = new WeakMap<RouteLocationNormalized, Component>();

  router.beforeEach(async (to, from) => {
    // The browser's back button is a back key: dialogs and screens may take it.
    if (!request && browserMove < 0 && current.value) {
      if (entries.length > 1 || isBackHeld()) return false;
      // With nothing behind, the browser goes back under the same screen until it leaves the page.
      request = { kind: 'stay', entry: 0, animate: false };
    }
    if (!request && to.fullPath === from.fullPath) return false;
    const known = request?.entry === undefined ? undefined : entries[request.entry]!;
    const address = known && addressOf(known.state, known.params);
    if (address && to.fullPath !== router.resolve(address).fullPath) return { ...address, replace: true };
    const state = known?.state ?? byName.get(to.name as string);
    if (!state) return false;
    try {
      loadedFor.set(to, await load(state));
      return true;
    } catch (error) {
      options.onLoadError(error);
      return false;
    }
  });

  router.afterEach((to, _from, failure) => {
    const { kind, entry, animate } = request ?? { kind: 'go' as const, entry: undefined, animate: true };
    const moved = browserMove;
    const isBrowserBack = !request && moved < 0 && current.value;
    request = undefined;
    browserMove = 0;
    if (isBrowserBack) return afterRestore(pressBack);
    if (kind === 'stay') return moved < 0 ? void setTimeout(pressBack) : undefined;
    if (isNavigationFailure(failure)) return;
    const left = entries.at(-1);
    let gone: Entry[];
    if (kind === 'back') {
      direction.value = animate ? 'back' : 'none';
      position = entries[entry!]!.position;
      gone = entries.splice(entry! + 1);
    } else {
      direction.value = animate && current.value ? 'forward' : 'none';
      const place = kind === 'replace' ? Math.max(entries.length - 1, 0) : entries.length;
      if (place > 0 && kind === 'go') position += moved || 1;
      gone = entries.splice(place, 1, { state: byName.get(to.name as string)!, params: paramsOf(to), position });
    }
    show(loadedFor.get(to)!, left);
    gone.forEach(drop);
  });

  /** Runs once the router has put the browser's history back to where the user is. */
  function afterRestore(action: () => void) {
    let isDone = false;
    const run = () => {
      if (isDone) return;
      isDone = true;
      window.removeEventListener('popstate', run);
      setTimeout(action);
    };
    window.addEventListener('popstate', run);
    setTimeout(run, 100);
  }

  /** Lets one navigation end before the next begins. */
  function run(navigate: () => Promise<unknown>) {
    const done = running.then(navigate);
    running = done.catch(() => {});
    return done;
  }

  /**
   * Goes to a state; parameters that its URL names travel in the URL. While its
   * script loads the user stays where they are, and a later tap wins.
   */
  async function go(name: string, params: Record<string, unknown> = {}, { replace = false, animate = true }: GoOptions = {}) {
    const state = byName.get(name);
    if (!state) throw new Error(`No state is named "${name}"`);
    const homeAt = name === options.homeState ? entries.findIndex((entry) => entry.state === state) : -1;
    if (homeAt >= 0 && homeAt < entries.length - 1) return back(entries.length - 1 - homeAt);
    const ticket = ++lastTicket;
    const isLoaded = await loadInSight(state).then(() => true, options.onLoadError);
    if (!isLoaded || ticket !== lastTicket) return;
    await run(() => {
      const here = entries.at(-1);
      const isInside = here && here.state !== state && shownBy(here.state) === shownBy(state);
      request = { kind: replace ? 'replace' : 'go', animate };
      return router.push({ ...addressOf(state, isInside ? { ...here.params, ...params } : params), replace });
    });
  }

  /** The state at the end of the history; a child state has its parent's screen. */
  const state = computed(() => entries.at(-1)?.state);
  const canGoBack = computed(() => entries.length > 1);

  /** Goes back some screens; with none behind, to the home screen. */
  async function back(count = 1): Promise<void> {
    if (!canGoBack.value) return go(options.homeState);
    lastTicket++;
    await run(() => new Promise<void>((resolve) => {
      const entry = Math.max(entries.length - 1 - count, 0);
      const { state: target, params, position: place } = entries[entry]!;
      if (entry === entries.length - 1) return resolve();
      const stop = router.afterEach(() => {
        stop();
        clearTimeout(stuck);
        resolve();
      });
      request = { kind: 'back', entry, animate: true };
      // Pages in frames have places of their own in the browser's history, and it may have moved only there.
      const stuck = setTimeout(() => void router.replace({ ...addressOf(target, params), force: true }), 300);
      router.go(place - position);
    }));
  }

  /** Forgets up to `count` screens behind the current one, so that back skips them. */
  function clearBack(count: number) {
    const forgotten = Math.min(count, entries.length - 1);
    if (forgotten > 0) entries.splice(-1 - forgotten, forgotten).forEach(drop);
  }

  /** Forgets every screen behind the current one. */
  const clearHistory = () => clearBack(entries.length - 1);

  /** Enters the state that the address names, or the first one when its screen cannot be loaded. */
  const start = () => run(async () => {
    await router.push(history.location);
    if (!current.value) await router.push({ name: options.startState });
    // The browser's back button can close a dialog only while a place of this page is behind.
    if (history.state.back || !entries[0]) return;
    request = { kind: 'stay', entry: 0, animate: false };
    await router.push({ ...addressOf(entries[0].state, entries[0].params), force: true });
  });

  return reactive({
    router: markRaw(router), screens, current, state, direction, canGoBack,
    start, go, back, clearBack, clearHistory,
    goIndex: () => go(options.homeState),
    /** Forgets the screen just behind; false when there is none. */
    removePreView() {
      const isThere = canGoBack.value;
      clearBack(1);
      return isThere;
    },
  });
}

export type Navigation = ReturnType<typeof createNavigation>;
