import { ref } from 'vue';

/** The purpose of the permission being requested, shown while the system's dialog is open. */
export const shownPurpose = ref('');

const delay = 500;
const longestShow = 5000;

/** Shows a permission's purpose unless the user answers within `delay`. Returns a function that hides it. */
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
