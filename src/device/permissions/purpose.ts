import { ref } from 'vue';

/** What a permission is asked for, shown while the system's own question is up. */
export const shownPurpose = ref('');

const delay = 500;
const longestShow = 5000;

/** Shows a purpose unless the user has answered within a moment. Returns the end of it. */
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
