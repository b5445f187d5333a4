import { hasInjectionContext, inject, onScopeDispose, provide, watch, type InjectionKey } from 'vue';
import { holdBackButton } from './backButton';
import type { Screen } from './screenStack';

const key: InjectionKey<Screen> = Symbol('screen');

export const provideScreen = (screen: Screen) => provide(key, screen);

export const useScreen = () => {
  const screen = inject(key);
  if (!screen) throw new Error('Only a screen and the components inside it can ask for its screen');
  return screen;
};

/**
 * For what a screen does behind the user's back: while another one covers it, the selected
 * pupil may be another one too. The function answers when the user is back, and nothing on top.
 */
export function useCover() {
  const screen = hasInjectionContext() ? inject(key, undefined) : undefined;
  return () => (screen?.isVisible === false
    ? new Promise<unknown>((resolve) => void watch(() => screen.isVisible, resolve, { once: true }))
    : undefined);
}

/** The parameters this screen was opened with. */
export const useParams = <Name extends string>() => useScreen().params as Partial<Record<Name, string>>;

/** Runs each time the screen comes to the top, the first time included. */
export function onScreenEnter(action: () => void) {
  const screen = useScreen();
  watch(() => screen.isVisible, (isVisible) => isVisible && action(), { immediate: true });
}

/** Runs each time the user comes back to this screen from another one. */
export function onScreenReturn(action: () => void) {
  const screen = useScreen();
  watch(() => screen.isVisible, (isVisible) => isVisible && action());
}

/** Runs each time another screen covers this one, or it is left for good. */
export function onScreenLeave(action: () => void) {
  const screen = useScreen();
  watch(() => screen.isVisible, (isVisible) => !isVisible && action());
}

/** Takes the back key as long as the component lives, on a screen while that is on top. */
export function useBackButton(priority: number, handler?: () => void) {
  const screen = inject(key, undefined);
  let release = () => {};
  watch(() => screen?.isVisible ?? true, (isVisible) => {
    release();
    release = isVisible ? holdBackButton(priority, handler) : () => {};
  }, { immediate: true });
  onScopeDispose(() => release());
}
