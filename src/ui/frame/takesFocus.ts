import { onMounted, watch, type Directive, type ShallowRef } from 'vue';

const before = new WeakMap<HTMLElement, Element | null>();

/** True if the focus may be restored to the element. Text fields are excluded, because focusing one opens the keyboard. */
const mayHaveItBack = (element: Element | null | undefined): element is HTMLElement =>
  element instanceof HTMLElement && element.isConnected && !element.matches('input, textarea');

/** Moves the focus back to `earlier`, unless an element outside `leaving` (the closing dialog or frame) has the focus by now. */
export function returnFocus(leaving: Element | undefined, earlier: Element | null | undefined) {
  const isFree =
    !document.activeElement || document.activeElement === document.body || leaving?.contains(document.activeElement);
  if (isFree && mayHaveItBack(earlier)) earlier.focus({ preventScroll: true });
}

const isUsable = (element: Element) => element.isConnected && !element.closest('[inert], :disabled');

/**
 * Moves the focus to the title inside `root` whenever the focused element is removed, disabled or made inert.
 * Keyboard and screen reader users would otherwise lose their place. The observer
 * needs no clean-up, because it is collected with `root`.
 */
function keepFocus(root: HTMLElement) {
  let focused = root.contains(document.activeElement) ? document.activeElement : null;
  root.addEventListener('focusin', ({ target }) => {
    focused = target as Element;
  });
  const observer = new MutationObserver(() => {
    if (!focused || isUsable(focused) || !isUsable(root)) return;
    if (document.activeElement === focused || document.activeElement === document.body)
      titleOf(root).focus({ preventScroll: true });
  });
  observer.observe(root, { subtree: true, childList: true, attributeFilter: ['disabled', 'inert'] });
}

/** Returns the `h1` inside `root`, or `root` itself if there is none, and makes that element focusable. */
function titleOf(root: HTMLElement) {
  const title = root.querySelector('h1') ?? root;
  title.tabIndex = -1;
  return title;
}

/** Directive for dialogs and overlays: takes the focus on mount and restores it on unmount. */
export const vTakesFocus: Directive<HTMLElement, void> = {
  mounted(element) {
    before.set(element, document.activeElement);
    keepFocus(element);
    element.tabIndex = -1;
    element.focus({ preventScroll: true });
  },
  unmounted(element) {
    returnFocus(element, before.get(element));
  },
};

/** Moves the focus on navigation: to the title of a new screen, and back to the tapped element when the user returns. */
export function useScreenFocus(root: Readonly<ShallowRef<HTMLElement | null>>, isOnTop: () => boolean) {
  let tapped: Element | null = null;

  function takeFocus() {
    // Keep the focus if a field of this screen has already taken it.
    if (root.value!.contains(document.activeElement)) return;
    const target = mayHaveItBack(tapped) ? tapped : titleOf(root.value!);
    target.focus({ preventScroll: true });
  }

  onMounted(() => {
    keepFocus(root.value!);
    takeFocus();
  });
  // Remember the focused element before the DOM updates, because a covered screen loses the focus.
  watch(isOnTop, (isBack) => {
    if (!isBack) tapped = root.value!.contains(document.activeElement) ? document.activeElement : null;
  });
  watch(isOnTop, (isBack) => isBack && takeFocus(), { flush: 'post' });
}
