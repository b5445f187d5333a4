import { ref } from 'vue';

/** The purpose of the permission being requested, shown while the system's dialog is open. */
export const shownPurpose = ref('');

const delay = 500;
const longestShow = 5000;

/**
 * Shows why a permission is needed, if the user hasn't answered the system's dialog
 * within `delay` ms. Returns a function that hides the text.
 */
export function tellPurpose(purpose: string, isStillNeeded: () => Promise<boolean>) {
  let hasEnded = false;
  const end = () => {
    hasEnded = true;
    clearTimeout(timer);
    shownPurpose.value = '';
  };
  let timer = setTimeout(async () => {
    if (!purpose || !(await isStillNeeded()) || hasEnded) return;
    shownPurpose.value = purpose;
    timer = setTimeout(end, longestShow);
  }, delay);
  return end;
}
