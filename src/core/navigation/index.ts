import type { GoOptions, Navigation } from './navigation';
import { useScreen } from './screen';
import type { Link } from './types';

export type { GoOptions, Navigation } from './navigation';
export type { Screen } from './screenStack';
export { atPaths } from './atPaths';
export { link } from './types';
export type { Feature, Link, ScreenLoader, Screens, StateName } from './types';
export { BackPriority, holdBackButton, pressBack } from './backButton';
export { onLongAbsence, onScreenEnter, onScreenLeave, onScreenReturn, provideScreen, useBackButton, useCover, useIsOnTop, useParams, visitAgain } from './screen';

let current: Navigation | undefined;

export function setNavigation(navigation: Navigation) {
  current = navigation;
}

/** The app's screens: go to one by the name of its state, go back, forget some. */
export function useNavigation(): Navigation {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}

/**
 * Leads on from this screen after an answer that may have been slow: whoever has left
 * the screen meanwhile stays where they are. `isHere` asks whether they are still there.
 */
export function useWayOn() {
  const screen = useScreen();
  const navigation = useNavigation();
  const { go, back, open } = navigation;
  const whileHere = <Args extends unknown[]>(move: (...args: Args) => Promise<void>) =>
    async (...args: Args) => {
      if (screen.isVisible) await move(...args);
    };

  /**
   * What follows takes this screen's place, so that back leads to where this one was
   * opened. `over` names screens that go with it where they are just behind. Without a
   * next one it is a step back, as it is to a list that is behind already.
   */
  async function giveWay(next?: Link, over: readonly string[] = []) {
    const isBehind = (names: readonly string[]) => names.includes(navigation.previous?.name ?? '');
    while (isBehind(over)) navigation.clearBack(1);
    if (!next) return back();
    if (isBehind([next.state])) {
      if (!Object.keys(next.params).length) return back();
      navigation.clearBack(1);
    }
    return open(next, { replace: true });
  }

  return { go: whileHere(go), open: whileHere(open), back: whileHere(back), giveWay: whileHere(giveWay), isHere: () => screen.isVisible };
}

/** Leaves a sign-in for good: nothing is behind the screen that follows. */
export async function startAt(target: Link, how?: GoOptions) {
  const navigation = useNavigation();
  await navigation.open(target, { replace: true, ...how });
  if (navigation.state?.name === target.state) navigation.clearHistory();
}
