import { onMounted, watch, type Directive, type ShallowRef } from 'vue';

const before = new WeakMap<HTMLElement, Element | null>();

/** Back in a text field, the focus would bring up the keyboard. */
const mayHaveItBack = (element: Element | null | undefined): element is HTMLElement =>
  element instanceof HTMLElement && element.isConnected && !element.matches('input, textarea');

/** On what covers the screen: takes the focus when it comes, and gives it back when it goes. */
export const vTakesFocus: Directive<HTMLElement, void> = {
  mounted(element) {
    before.set(element, document.activeElement);
    element.tabIndex = -1;
    element.focus({ preventScroll: true });
  },
  unmounted(element) {
    const isFree = !document.activeElement || document.activeElement === document.body || element.contains(document.activeElement);
    const earlier = before.get(element);
    if (isFree && mayHaveItBack(earlier)) earlier.focus({ preventScroll: true });
  },
};

/**
 * The focus follows the user from screen to screen: to the title of a new one, and back to
 * what was tapped where they return.
 */
export function useScreenFocus(root: Readonly<ShallowRef<HTMLElement | null>>, isOnTop: () => boolean) {
  let tapped: Element | null = null;

  function takeFocus() {
    // A field that wants the focus has it already.
    if (root.value!.contains(document.activeElement)) return;
    const title = root.value!.querySelector('h1') ?? root.value!;
    title.tabIndex = -1;
    const target = mayHaveItBack(tapped) ? tapped : title;
    target.focus({ preventScroll: true });
  }

  onMounted(takeFocus);
  // Before the page is drawn anew: what is covered loses the focus.
  watch(isOnTop, (isBack) => {
    if (!isBack) tapped = root.value!.contains(document.activeElement) ? document.activeElement : null;
  });
  watch(isOnTop, (isBack) => isBack && takeFocus(), { flush: 'post' });
}
