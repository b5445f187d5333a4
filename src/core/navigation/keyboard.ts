import { ref } from 'vue';

/** True while the soft keyboard is up, and for a moment after it has gone. */
export const keyboardHasShown = ref(false);

export function watchKeyboard() {
  window.addEventListener('keyboardDidShow', () => {
    keyboardHasShown.value = true;
  });
  window.addEventListener('keyboardDidHide', () => {
    setTimeout(() => {
      keyboardHasShown.value = false;
    }, 100);
  });
}
