import type { GoOptions, Navigation } from './navigation';
import { useScreen, visitAgain } from './screen';
import type { Link } from './types';

export type { GoOptions, Navigation } from './navigation';
export type { OpenScreen } from './screenStack';
export { atPaths } from './atPaths';
export { link } from './types';
export type { Feature, Link, ScreenLoader, Screens, StateName } from './types';
export { holdBackButton, pressBack } from './backButton';
export {
  countLongAbsence,
  onLongAbsence,
  onScreenEnter,
  onScreenLeave,
  onScreenReturn,
  provideScreen,
  useBackButton,
  useCover,
  useIsOnTop,
  useParams,
  visitAgain,
} from './screen';

let current: Navigation | undefined;

export function setNavigation(navigation: Navigation) {
  current = navigation;
}

/** Returns the app's navigation: go to a state by name, go back, or edit the history. */
export function useNavigation(): Navigation {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}

/**
 * Returns navigation functions for use after a slow request. They do nothing if the user has left
 * this screen meanwhile; `isHere` returns whether the user is still on it.
 */
export function useScreenNavigation() {
  const screen = useScreen();
  const navigation = useNavigation();
  const { go, back, open } = navigation;
  const whileHere =
    <Args extends unknown[]>(move: (...args: Args) => Promise<void>) =>
    async (...args: Args) => {
      if (screen.isVisible) await move(...args);
    };

  /**
   * Replaces this screen with `next`, so that going back skips this screen.
   * First removes the history entries directly behind this screen whose states are listed in `over`.
   * Goes back instead if there is no `next`, or if `next` is the previous state and has no parameters.
   */
  async function replaceScreen(next?: Link, over: readonly string[] = []) {
    const isBehind = (names: readonly string[]) => names.includes(navigation.previous?.name ?? '');
    while (isBehind(over)) navigation.clearBack(1);
    if (!next) return back();
    if (isBehind([next.state])) {
      if (!Object.keys(next.params).length) return back();
      navigation.clearBack(1);
    }
    return open(next, { replace: true });
  }

  return {
    go: whileHere(go),
    open: whileHere(open),
    back: whileHere(back),
    replaceScreen: whileHere(replaceScreen),
    isHere: () => screen.isVisible,
  };
}

/**
 * Returns a function to call after a slow request that has changed what the screens behind this one show. If the user has
 * already gone back, it refreshes the screen that they see.
 */
export function useLateRefresh() {
  const screen = useScreen();
  const navigation = useNavigation();
  const { previous } = navigation;
  return async () => {
    // Leave a screen opened since alone, because this would pause its video.
    // The previous screen may have a newer id, because an uncached screen is built again on return.
    const isBack = navigation.current!.id < screen.id || navigation.state === previous;
    if (!screen.isVisible && isBack) await visitAgain();
  };
}

/** Opens `target` and clears the history, so that back cannot return to the sign-in. */
export async function resetTo(target: Link, how?: GoOptions) {
  const navigation = useNavigation();
  await navigation.open(target, { replace: true, ...how });
  if (navigation.state?.name === target.state) navigation.clearHistory();
}
