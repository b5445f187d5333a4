import { computed, markRaw, reactive, ref, type Component } from 'vue';
import {
  createRouter,
  isNavigationFailure,
  type RouteLocationNormalized,
  type Router,
  type RouterHistory,
} from 'vue-router';
import type { PupilSource } from '../profile';
import { createQueue } from '../queue';
import { loadInSight } from '../chunks/loadInSight';
import { isBackHeldAbove, pressBack } from './backButton';
import { createScreenStack, type Entry } from './screenStack';
import { createScreenLoader, createStateTable } from './stateTable';
import type { Feature, Link, ParamsOf, ScreenParams, ScreenState, Shell, StateName } from './types';

export interface NavigationOptions {
  features: Feature[];
  shells: Record<string, Shell>;
  homeState: string;
  /** State to open when the URL matches none. */
  startState: string;
  /** Called when the user goes back with an empty history. If absent, the app goes home. */
  leave?: () => void;
  history: RouterHistory;
  pupil: Pick<PupilSource, 'current' | 'select'>;
  onLoadError: (error: unknown) => void;
}

export interface GoOptions {
  /** Replaces the current history entry. */
  replace?: boolean;
  animate?: boolean;
}

export type Direction = 'forward' | 'back' | 'none';

export function createNavigation(options: NavigationOptions) {
  const { shells, history } = options;
  const { byName, fullPath, shownBy, addressOf } = createStateTable(options.features, shells);
  const loadScreen = createScreenLoader();
  const load = (state: ScreenState) => loadScreen(shownBy(state));

  const { entries, screens, current, show, drop } = createScreenStack(shells, shownBy);
  const direction = ref<Direction>('none');

  let position = 0;
  /** The browser's history position at which this page started. Set only if the page runs in a frame. */
  let framePosition = window.parent === window ? undefined : Number(history.state.position);
  /** Describes the navigation in progress; undefined if the browser's own buttons triggered it. */
  let request: { kind: 'go' | 'replace' | 'back' | 'stay'; entry?: number; animate: boolean } | undefined;
  let browserMove = 0;
  let lastTicket = 0;
  /** Runs a navigation once the previous one has ended. */
  const { add: run } = createQueue();

  const router: Router = createRouter({
    history,
    routes: [
      ...[...byName.values()].map((state) => ({
        name: state.name,
        path: fullPath(state),
        component: {},
      })),
      ...options.features
        .flatMap(({ steps = {} }) => Object.entries(steps))
        .map(([path, { state, params }]) => ({
          path,
          redirect: () => addressOf(byName.get(state)!, params),
        })),
      { path: '/:rest(.*)*', redirect: () => ({ name: options.startState, params: {} }) },
    ],
  });

  /** True if the signed-in account may open the state. This must be checked because a user with another role may have shared the URL. */
  const isOpen = ({ name, admits }: ScreenState) => admits?.(name) ?? true;

  /**
   * Returns the parameters that the state declares. A link may bring others, such as `ssk` or `r`,
   * which a screen that passes its parameters on to a request would send to the server.
   */
  const paramsOf = (to: RouteLocationNormalized): ScreenParams => ({
    ...addressOf(byName.get(to.name as string)!, to.query).query,
    ...Object.fromEntries(Object.entries(to.params).map(([name, text]) => [name, String(text).trim()])),
  });

  history.listen((_to, _from, { delta }) => {
    browserMove = delta;
    if (delta) return;
    // A URL typed by the user creates a new history entry, but the router gives it the previous entry's position. Correct that.
    history.state.position = Number(history.state.position) + 1;
    // WebKit may keep the name of the screen before, but the URL came from outside the app.
    delete history.state.screen;
    window.history.replaceState({ ...history.state }, '');
  });

  const loadedFor = new WeakMap<RouteLocationNormalized, Component>();

  router.beforeEach(async (to, from) => {
    // Treat the browser's back button like the phone's back key, so that dialogs and screens can handle it.
    // The navigation is cancelled here, and `afterEach` then calls `pressBack`.
    if (!request && browserMove < 0 && current.value) {
      if (entries.length > 1 || isBackHeldAbove('app')) return false;
      // The app has no earlier screen. Keep showing this one but let the browser's history
      // move back, so that pressing again eventually leaves the page.
      request = { kind: 'stay', entry: 0, animate: false };
    }
    if (!request && to.fullPath === from.fullPath) return false;
    const known = request?.entry === undefined ? undefined : entries[request.entry]!;
    const address = known && addressOf(known.state, known.params);
    if (address && to.fullPath !== router.resolve(address).fullPath) return { ...address, replace: true };
    const state = known?.state ?? byName.get(to.name as string);
    if (!state) return false;
    // A history entry that the app has made names its screen, also after a reload. That of a link doesn't.
    const isByLink = !request && history.state.screen !== state.name;
    if (!isOpen(state) || (state.isInner && isByLink))
      return { ...addressOf(byName.get(options.homeState)!, {}), replace: true };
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
    if (kind === 'stay') {
      if (moved >= 0) return;
      setTimeout(pressBack);
      // If the user doesn't press again but taps something, hold the page again, because that may open a dialog.
      return window.addEventListener('pointerdown', () => run(holdPage), { once: true });
    }
    if (isNavigationFailure(failure)) return;
    const left = entries.at(-1);
    let gone: Entry[];
    if (kind === 'back') {
      direction.value = animate ? 'back' : 'none';
      position = entries[entry!]!.position;
      gone = entries.splice(entry! + 1);
      takeUpPupil(entries[entry!]!);
    } else {
      direction.value = animate && current.value ? 'forward' : 'none';
      const place = kind === 'replace' ? Math.max(entries.length - 1, 0) : entries.length;
      if (place > 0 && kind === 'go') position += moved || 1;
      gone = entries.splice(place, 1, {
        state: byName.get(to.name as string)!,
        params: paramsOf(to),
        position,
        pupil: options.pupil.current()?.uid,
      });
    }
    show(loadedFor.get(to)!, left);
    gone.forEach(drop);
  });

  /** Reselects the pupil that the entry was opened with. Must run before the screen's return hooks. */
  function takeUpPupil({ state, pupil }: Entry) {
    if (!state.followsPupil && pupil !== undefined) options.pupil.select?.(pupil);
  }

  /** Runs `action` once the router has restored the browser's history position after a cancelled navigation. */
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

  /**
   * Navigates to a state; parameters declared in its URL are put into the URL. The current screen
   * stays while the chunk loads; the back key then cancels the navigation, and a later one supersedes it.
   * With `replace`, the key only hides the loading indicator, because the current screen is finished: the user has signed out, say.
   */
  async function goTo(
    name: string,
    params: Record<string, unknown>,
    { replace = false, animate = true }: GoOptions = {},
  ) {
    const state = byName.get(name);
    if (!state) throw new Error(`No state is named "${name}"`);
    if (!isOpen(state)) return goIndex();
    const homeAt = name === options.homeState ? entries.findIndex((entry) => entry.state === state) : -1;
    if (homeAt >= 0 && homeAt < entries.length - 1) return back(entries.length - 1 - homeAt);
    const ticket = ++lastTicket;
    const cancel = () => {
      if (ticket === lastTicket) lastTicket++;
    };
    const isLoaded = await loadInSight(() => load(state), replace ? undefined : cancel).then(
      () => true,
      options.onLoadError,
    );
    if (!isLoaded || ticket !== lastTicket) return;
    await run(() => {
      const here = entries.at(-1);
      const isInside = here && here.state !== state && shownBy(here.state) === shownBy(state);
      request = { kind: replace ? 'replace' : 'go', animate };
      return router.push({ ...addressOf(state, isInside ? { ...here.params, ...params } : params), replace });
    });
  }

  const go = <Name extends StateName>(name: Name, params: ParamsOf<Name> = {}, how?: GoOptions) =>
    goTo(name, params, how);
  /** Preloads a screen that the user is likely to open soon. Never rejects. */
  async function prepare(name: string) {
    const soon = byName.get(name);
    if (soon) await load(soon).catch(() => {});
  }

  /** True if there is such a state, and a link may open it. */
  const opensByLink = (name: string) => byName.get(name)?.isInner === false;

  const goIndex = (): Promise<void> => goTo(options.homeState, {});

  /** The current state. It may be a child state that is shown by its parent's screen. */
  const state = computed(() => entries.at(-1)?.state);
  /** The state of the previous history entry. */
  const previous = computed(() => entries.at(-2)?.state);
  const canGoBack = computed(() => entries.length > 1);

  /**
   * Leaves the app. In a frame, first goes back over the history entries that the frame has added.
   * Otherwise they would remain after the frame closes, and each would swallow one press of the browser's back button.
   */
  function leave() {
    const steps = (framePosition ?? Infinity) - Number(history.state.position);
    // Clear the position so that a double tap doesn't go back twice, which would navigate the parent page.
    framePosition = undefined;
    if (steps >= 0) return options.leave?.();
    // Pass `false` so that the router isn't notified. It would treat the move as a press of the back key.
    history.go(steps, false);
    afterRestore(() => options.leave?.());
  }

  /** Goes back `count` screens. If there is no earlier screen, leaves the app if `options.leave` is set, otherwise goes home. */
  async function back(count = 1): Promise<void> {
    if (!canGoBack.value) return options.leave ? leave() : goIndex();
    lastTicket++;
    await run(
      () =>
        new Promise<void>((resolve) => {
          const entry = Math.max(entries.length - 1 - count, 0);
          const { state: target, params, position: place } = entries[entry]!;
          if (entry === entries.length - 1) return resolve();
          const stop = router.afterEach(() => {
            stop();
            clearTimeout(stuck);
            resolve();
          });
          request = { kind: 'back', entry, animate: true };
          // Embedded frames add their own entries to the browser's history, so `router.go` may only navigate such a frame.
          // If the router hasn't moved after 300 ms, force the navigation.
          const stuck = setTimeout(() => void router.replace({ ...addressOf(target, params), force: true }), 300);
          router.go(place - position);
        }),
    );
  }

  /** Removes up to `count` history entries behind the current one, so that back skips them. */
  function clearBack(count: number) {
    const forgotten = Math.min(count, entries.length - 1);
    if (forgotten > 0) entries.splice(-1 - forgotten, forgotten).forEach(drop);
  }

  /** Removes all history entries behind the current one. */
  const clearHistory = () => clearBack(entries.length - 1);

  /** Returns the route for the page's URL. After a reload, picks the state that was open before, even if another state has the same URL. */
  function placeAtStart() {
    const { name, params, query } = router.resolve(history.location);
    const last = byName.get(String(history.state.screen));
    const first = byName.get(String(name));
    const isSameAddress = last && first && fullPath(last) === fullPath(first);
    return isSameAddress ? { name: last.name, params, query, state: { screen: last.name } } : history.location;
  }

  /**
   * If this page has no earlier history entry, pushes a duplicate one. Otherwise the
   * browser's back button would leave the page instead of closing a dialog.
   */
  async function holdPage() {
    if (history.state.back || !entries[0]) return;
    request = { kind: 'stay', entry: 0, animate: false };
    await router.push({ ...addressOf(entries[0].state, entries[0].params), force: true });
  }

  /** Enters the state in the page's URL, or the start state if its screen cannot be loaded. */
  const start = () =>
    run(async () => {
      await router.push(placeAtStart());
      if (!current.value) await router.push({ name: options.startState });
      await holdPage();
    });

  return reactive({
    router: markRaw(router),
    screens,
    current,
    state,
    previous,
    direction,
    canGoBack,
    start,
    go,
    prepare,
    opensByLink,
    goIndex,
    back,
    leave,
    clearBack,
    clearHistory,
    /** Navigates to a `Link`. Use `go` if the state's name is known at compile time. */
    open: ({ state: name, params }: Link, how?: GoOptions) => goTo(name, params, how),
    /** Removes the previous history entry; returns false if there is none. */
    removePreView() {
      const isThere = canGoBack.value;
      clearBack(1);
      return isThere;
    },
  });
}

export type Navigation = ReturnType<typeof createNavigation>;
