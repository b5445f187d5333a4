import { onScopeDispose } from 'vue';

/** Calls `listener` when the window's size changes, e.g. because the phone is turned or the keyboard opens, until the component is unmounted. */
export function onResize(listener: () => void) {
  window.addEventListener('resize', listener);
  onScopeDispose(() => window.removeEventListener('resize', listener));
}
