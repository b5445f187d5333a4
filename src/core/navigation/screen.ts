import { hasInjectionContext, inject, nextTick, onScopeDispose, provide, ref, watch, type InjectionKey } from 'vue';
import { holdBackButton } from './backButton';
import type { Screen } from './screenStack';

const key: InjectionKey<Screen> = Symbol('screen');

export const provideScreen = (screen: Screen) => provide(key, screen);

export const useScreen = () => {
  const screen = inject(key);
  if (!screen) throw new Error('Only a screen and the components inside it can ask for its screen');
  return screen;
};

/** Absent for what belongs to none. */
const ownScreen = () => (hasInjectionContext() ? inject(key, undefined) : undefined);

/**
 * For what a screen does behind the user's back: while another one covers it, the selected
 * pupil may be another one too. The function answers when the user is back, and nothing on top.
 */
export function useCover() {
  const screen = ownScreen();
  return () => (screen?.isVisible === false
    ? new Promise<unknown>((resolve) => void watch(() => screen.isVisible, resolve, { once: true }))
    : undefined);
}

/** The parameters this screen was opened with. */
export const useParams = <Name extends string>() => useScreen().params as Partial<Record<Name, string>>;

/** Nobody looks: for a moment after a long absence, which the screen on top takes for a visit elsewhere. */
const isAway = ref(false);
const absences = ref(0);

/** After a long absence: what runs when the user comes back from another screen runs now. */
export async function visitAgain() {
  isAway.value = true;
  await nextTick();
  isAway.value = false;
  absences.value++;
}

const isInSight = (screen: Screen) => screen.isVisible && !isAway.value;

/** Runs each time the screen comes to the top, the first time included. */
export function onScreenEnter(action: () => void) {
  const screen = useScreen();
  watch(() => isInSight(screen), (isVisible) => isVisible && action(), { immediate: true });
}

/** Runs each time the user comes back to this screen from another one. */
export function onScreenReturn(action: () => void) {
  const screen = useScreen();
  watch(() => isInSight(screen), (isVisible) => isVisible && action());
}

/** Runs each time another screen covers this one, or it is left for good. */
export function onScreenLeave(action: () => void) {
  const screen = useScreen();
  watch(() => isInSight(screen), (isVisible) => !isVisible && action());
}

/** For what a return from another screen leaves as it is: runs when the screen is first seen after a long absence. */
export function onLongAbsence(action: () => void) {
  const screen = ownScreen();
  let known = absences.value;
  watch(() => (screen?.isVisible ? absences.value : known), (count) => {
    if (count === known) return;
    known = count;
    action();
  });
}

/** Whether the screen is in sight; a component that belongs to none always is. */
export function useIsOnTop() {
  const screen = ownScreen();
  return () => screen?.isVisible ?? true;
}

/** Takes the back key as long as the component lives, on a screen while that is on top. */
export function useBackButton(priority: number, handler?: () => void) {
  let release = () => {};
  watch(useIsOnTop(), (isVisible) => {
    release();
    release = isVisible ? holdBackButton(priority, handler) : () => {};
  }, { immediate: true });
  onScopeDispose(() => release());
}
