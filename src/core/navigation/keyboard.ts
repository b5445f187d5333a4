import { sendToNative } from '../native/channel';

/** True while the soft keyboard is up, and for a moment after it has gone. */
let isKeyboardUp = false;

/** Wraps a back key handler, so that the press that closes the keyboard doesn't also leave the screen. */
export const unlessKeyboardCloses = (handler: () => void) => () => {
  if (!isKeyboardUp) handler();
};

/** Does nothing in a browser, where the keyboard follows the focus. */
export const showKeyboard = () => sendToNative('KeyboardPlugin', 'show');
export const closeKeyboard = () => sendToNative('KeyboardPlugin', 'close');

/** Scrolls the page back to the top: some web views push it up for the keyboard and leave it there. */
function putPageBack() {
  setTimeout(() => {
    window.scrollTo(0, 0);
    document.getElementById('appContainer')?.scrollTo(0, 0);
  }, 100);
}

export function watchKeyboard() {
  window.addEventListener('keyboardDidShow', () => {
    isKeyboardUp = true;
    putPageBack();
  });
  window.addEventListener('keyboardDidHide', () => {
    putPageBack();
    setTimeout(() => {
      isKeyboardUp = false;
    }, 100);
  });
}
