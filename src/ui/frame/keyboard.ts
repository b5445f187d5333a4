import { onScopeDispose } from 'vue';
import { isBackHeld, pressBack } from '@/core/navigation/backButton';

const wheelOption = '.van-picker-column__item';

/** What Tab must not stop at: all options of a wheel but the selected one, and inert content, which old browsers do not skip. */
const skippedByTab = `${wheelOption}:not(${wheelOption}--selected), [inert], [inert] *`;

/** Takes those elements out of the tab order until the browser has moved the focus. */
function skipTabStops() {
  const stops = [...document.querySelectorAll<HTMLElement>(skippedByTab)].filter(({ tabIndex }) => tabIndex >= 0);
  const before = stops.map((stop) => stop.getAttribute('tabindex'));
  for (const stop of stops) stop.tabIndex = -1;
  setTimeout(() => stops.forEach((stop, index) => {
    if (before[index] === null) stop.removeAttribute('tabindex');
    else stop.setAttribute('tabindex', before[index]!);
  }));
}

/** Turns a picker's wheel with the arrow keys and selects with Enter or Space, because the widget itself ignores keys. */
function turnWheel(event: KeyboardEvent) {
  const option = document.activeElement;
  if (!option?.matches(wheelOption)) return;
  const targets: Record<string, Element | null> = {
    'ArrowUp': option.previousElementSibling, 'ArrowDown': option.nextElementSibling, 'Enter': option, ' ': option,
  };
  const target = targets[event.key];
  if (!(target instanceof HTMLElement)) return;
  event.preventDefault();
  target.click();
  target.focus({ preventScroll: true });
}

/** Sets `data-keyboard` on the root from a press of Tab until the next tap; the theme shows focus rings meanwhile. */
function markKeyboardUse({ key }: KeyboardEvent) {
  if (key === 'Tab') document.documentElement.dataset.keyboard = '';
}

function markPointerUse() {
  delete document.documentElement.dataset.keyboard;
}

function onKeyDown(event: KeyboardEvent) {
  markKeyboardUse(event);
  turnWheel(event);
  if (event.key === 'Tab') skipTabStops();
  // Escape closes what the back key would close, but never leaves a screen.
  if (event.key === 'Escape' && !event.isComposing && isBackHeld()) pressBack();
}

/** Handles the keys that work the same on every screen. */
export function useKeyboard() {
  document.addEventListener('keydown', onKeyDown);
  // When Tab enters a sub-app's frame, the frame gets only the key's release.
  document.addEventListener('keyup', markKeyboardUse);
  document.addEventListener('pointerdown', markPointerUse, true);
  onScopeDispose(() => {
    document.removeEventListener('keydown', onKeyDown);
    document.removeEventListener('keyup', markKeyboardUse);
    document.removeEventListener('pointerdown', markPointerUse, true);
  });
}
