import type { GoOptions, Navigation } from './navigation';
import type { Link } from './types';

export type { Navigation } from './navigation';
export type { Screen } from './screenStack';
export { link } from './types';
export type { AppStates, Feature, Link, Screens, StateName } from './types';
export { BackPriority, holdBackButton, pressBack, useBackButton } from './backButton';
export { onScreenEnter, onScreenLeave, onScreenReturn, provideScreen, useParams } from './screen';

let current: Navigation | undefined;

export function setNavigation(navigation: Navigation) {
  current = navigation;
}

/** The app's screens: go to one by the name of its state, go back, forget some. */
export function useNavigation(): Navigation {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}

/** Leaves a sign-in for good: nothing is behind the screen that follows. */
export async function startAt(target: Link, how?: GoOptions) {
  const navigation = useNavigation();
  await navigation.open(target, { replace: true, ...how });
  if (navigation.state?.name === target.state) navigation.clearHistory();
}
