import { onScopeDispose } from 'vue';
import { isBackHeldAbove, pressBack } from '@/core/navigation/backButton';

const wheelOption = '.van-picker-column__item';
const widget = `${wheelOption}, .van-tab, .van-radio, .van-checkbox[tabindex]`;

/**
 * Selector for the elements that Tab should skip: the unselected options of a picker
 * wheel, and inert content (which old browsers don't skip).
 */
const skippedByTab = `${wheelOption}:not(${wheelOption}--selected), [inert], [inert] *`;

/** Takes the `skippedByTab` elements out of the tab order until the browser has moved the focus. */
function skipTabStops() {
  const stops = [...document.querySelectorAll<HTMLElement>(skippedByTab)].filter(({ tabIndex }) => tabIndex >= 0);
  const before = stops.map((stop) => stop.getAttribute('tabindex'));
  for (const stop of stops) stop.tabIndex = -1;
  setTimeout(() =>
    stops.forEach((stop, index) => {
      if (before[index] === null) stop.removeAttribute('tabindex');
      else stop.setAttribute('tabindex', before[index]!);
    }),
  );
}

/** Adds the keys that Vant's widgets lack: Enter or Space selects, and the arrows turn a picker's wheel or switch tabs. */
function operateWidget(event: KeyboardEvent) {
  const focused = document.activeElement;
  if (!focused?.matches(widget) || event.altKey || event.metaKey) return;
  const { previousElementSibling: previous, nextElementSibling: next } = focused;
  const targets: Record<string, Element | null> = {
    Enter: focused,
    ' ': focused,
    ...(focused.matches(wheelOption) && { ArrowUp: previous, ArrowDown: next }),
    ...(focused.matches('.van-tab') && { ArrowLeft: previous, ArrowRight: next }),
  };
  const target = targets[event.key];
  if (!(target instanceof HTMLElement) || !target.matches(widget)) return;
  event.preventDefault();
  target.click();
  target.focus({ preventScroll: true });
}

/** Sets `data-keyboard` on the root element when Tab is pressed, so that the theme shows focus rings. The next tap removes it. */
function markKeyboardUse({ key }: KeyboardEvent) {
  if (key === 'Tab') document.documentElement.dataset.keyboard = '';
}

function markPointerUse() {
  delete document.documentElement.dataset.keyboard;
}

function onKeyDown(event: KeyboardEvent) {
  markKeyboardUse(event);
  operateWidget(event);
  if (event.key === 'Tab') skipTabStops();
  // Escape closes what the back key would close, but never leaves a screen or a sub-app.
  if (event.key === 'Escape' && !event.isComposing && isBackHeldAbove('subApp')) pressBack();
}

/** Handles the keys that work the same on every screen. */
export function useKeyboard() {
  document.addEventListener('keydown', onKeyDown);
  // Also listen for `keyup`, because that is the only event a sub-app's frame gets when Tab moves the focus into it.
  document.addEventListener('keyup', markKeyboardUse);
  document.addEventListener('pointerdown', markPointerUse, true);
  onScopeDispose(() => {
    document.removeEventListener('keydown', onKeyDown);
    document.removeEventListener('keyup', markKeyboardUse);
    document.removeEventListener('pointerdown', markPointerUse, true);
  });
}
