import { hasInjectionContext, inject, nextTick, provide, ref, watch, type InjectionKey } from 'vue';
import { holdBackButton } from './backButton';
import { unlessKeyboardCloses } from './keyboard';
import type { OpenScreen } from './screenStack';

const key: InjectionKey<OpenScreen> = Symbol('screen');

export const provideScreen = (screen: OpenScreen) => provide(key, screen);

export const useScreen = () => {
  const screen = inject(key);
  if (!screen) throw new Error('Only a screen and the components inside it can ask for its screen');
  return screen;
};

/** Returns the screen that the caller belongs to, or undefined outside a screen. */
const ownScreen = () => (hasInjectionContext() ? inject(key, undefined) : undefined);

/**
 * Returns a function to await before background work, because another pupil may be selected while the screen is covered.
 * If the screen is covered, that function returns a promise that resolves when the user is back. Otherwise it returns undefined.
 */
export function useCover() {
  const screen = ownScreen();
  return () =>
    screen?.isVisible === false
      ? new Promise<unknown>((resolve) => void watch(() => screen.isVisible, resolve, { once: true }))
      : undefined;
}

/** The parameters this screen was opened with. */
export const useParams = <Name extends string>() => useScreen().params as Partial<Record<Name, string>>;

/** Set for one tick by `visitAgain`, so that the top screen's leave and return hooks run. */
const isAway = ref(false);
const absences = ref(0);

/** Simulates leaving the top screen and returning to it. */
export async function visitAgain() {
  isAway.value = true;
  await nextTick();
  isAway.value = false;
}

/** Call this when the user is back after the app was in the background for a long time: it triggers `onLongAbsence`. */
export function countLongAbsence() {
  absences.value++;
}

const isInSight = (screen: OpenScreen) => screen.isVisible && !isAway.value;

/** Runs each time the screen comes to the top, the first time included. */
export function onScreenEnter(action: () => void) {
  const screen = useScreen();
  watch(
    () => isInSight(screen),
    (isVisible) => isVisible && action(),
    { immediate: true },
  );
}

/** Runs each time the user comes back to this screen from another one. */
export function onScreenReturn(action: () => void) {
  const screen = useScreen();
  watch(
    () => isInSight(screen),
    (isVisible) => isVisible && action(),
  );
}

/** Runs each time another screen covers this one, or it is left for good. */
export function onScreenLeave(action: () => void) {
  const screen = useScreen();
  watch(
    () => isInSight(screen),
    (isVisible) => !isVisible && action(),
  );
}

/**
 * Runs `action` once the screen is visible after the app was in the background for a long
 * time. Use it for data that an ordinary return doesn't reload.
 */
export function onLongAbsence(action: () => void) {
  const screen = ownScreen();
  let known = absences.value;
  watch(
    () => (screen?.isVisible ? absences.value : known),
    (count) => {
      if (count === known) return;
      known = count;
      action();
    },
  );
}

/** Returns a getter that is true while the screen is on top; always true for a component outside any screen. */
export function useIsOnTop() {
  const screen = ownScreen();
  return () => screen?.isVisible ?? true;
}

/**
 * Registers a back key handler while the component is mounted and `isNeeded()` is true. In a
 * screen, it applies only while that screen is on top. Without a handler, the key does nothing.
 */
export function useBackButton(handler = () => {}, isNeeded = () => true) {
  const layer = ownScreen() ? 'screen' : 'overlay';
  const isOnTop = useIsOnTop();
  watch(
    () => isOnTop() && isNeeded(),
    (isHeld, _before, onCleanup) => {
      if (isHeld) onCleanup(holdBackButton(layer, unlessKeyboardCloses(handler)));
    },
    { immediate: true },
  );
}
