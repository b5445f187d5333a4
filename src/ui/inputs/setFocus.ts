import type { Directive } from 'vue';
import { closeKeyboard, showKeyboard } from '@/core/navigation/keyboard';

const settle = 200;

const fieldIn = (element: HTMLElement) =>
  element.matches('input, textarea') ? element : element.querySelector<HTMLElement>('input, textarea');

function follow(element: HTMLElement, isWanted: boolean) {
  setTimeout(() => {
    const field = fieldIn(element);
    if (isWanted) {
      field?.focus({ preventScroll: true });
      showKeyboard();
    } else if (field && field === document.activeElement) {
      field.blur();
      closeKeyboard();
    }
  }, settle);
}

/** Use `v-set-focus="isOpen"` on a field or its container: focuses the field and shows the soft keyboard while the value is true. */
export const vSetFocus: Directive<HTMLElement, boolean> = {
  mounted: (element, { value }) => value && follow(element, true),
  updated: (element, { value, oldValue }) => value !== oldValue && follow(element, value),
};
