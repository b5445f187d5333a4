import type { Directive } from 'vue';
import { closeKeyboard, showKeyboard } from '@/core/navigation/keyboard';
import { useAppProfile } from '@/core/profile';

const settle = 200;

/** Returns the field that already has the focus, otherwise the first one, because the user may have started to type elsewhere. */
const fieldIn = (element: HTMLElement) =>
  element.matches('input, textarea')
    ? element
    : (element.querySelector<HTMLElement>('input:focus, textarea:focus') ??
      element.querySelector<HTMLElement>('input, textarea'));

function follow(element: HTMLElement, isWanted: boolean) {
  setTimeout(() => {
    // The form may have been closed meanwhile.
    if (!element.isConnected) return;
    const field = fieldIn(element);
    if (isWanted) {
      field?.focus({ preventScroll: true });
      // A field behind a dialog can't take the focus.
      if (field && field === document.activeElement) showKeyboard();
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

/** Use `v-form-focus` on an account form: focuses its first field when the screen opens, in apps that do so (`focusesForms`). */
export const vFormFocus: Directive<HTMLElement, void> = {
  mounted: (element) => useAppProfile().focusesForms && follow(element, true),
};
