import type { Directive } from 'vue';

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
