/**
 * Makes a mouse do what a finger does:
 * - A drag sends touch events, because picker wheels, swipes and pull-to-refresh handle only those.
 * - A drag doesn't click when it ends, and takes no pictures or links away.
 */

/** The farthest that the mouse may move, in pixels, for a press to count as a click. Touch screens hold back such small moves, too. */
const steady = 10;

/** The element on which the left button went down. Undefined while the button is up. */
let pressed: EventTarget | undefined;
let start = { x: 0, y: 0 };
/** How far the mouse has been from where the button went down. */
let farthest = 0;

function touch(type: string, { clientX, clientY, pageX, pageY }: PointerEvent) {
  const finger = { identifier: 0, target: pressed, clientX, clientY, pageX, pageY };
  const touches = type === 'touchend' ? [] : [finger];
  // Not a `TouchEvent`, because desktop Safari and Firefox have none.
  const event = new Event(type, { bubbles: true, cancelable: true, composed: true });
  pressed!.dispatchEvent(Object.assign(event, { touches, targetTouches: touches, changedTouches: [finger] }));
}

/** Also called for fingers, so that a tap after a mouse drag still clicks. */
function press(event: PointerEvent) {
  farthest = 0;
  if (event.pointerType !== 'mouse' || event.button !== 0) return;
  pressed = event.target!;
  start = { x: event.clientX, y: event.clientY };
  touch('touchstart', event);
}

/** Ends the touch at the first event without the left button, because browsers don't report each release. */
function follow(event: PointerEvent) {
  if (!pressed || event.pointerType !== 'mouse') return;
  if (event.buttons & 1) {
    farthest = Math.max(farthest, Math.hypot(event.clientX - start.x, event.clientY - start.y));
    if (farthest > steady) touch('touchmove', event);
    return;
  }
  touch('touchend', event);
  pressed = undefined;
}

function stopAfterDrag(event: MouseEvent) {
  // Clicks by keyboard and by `click()` have no `detail`.
  if (!event.detail || farthest <= steady) return;
  event.stopPropagation();
  event.preventDefault();
}

/** The element that was last pressed. */
let previous: EventTarget | null = null;

/** If the second press of a double click hits another element, don't let it select the text there. */
function keepSelection(event: MouseEvent) {
  if (event.detail > 1 && event.target !== previous) event.preventDefault();
  previous = event.target;
}

// Not `mousedown`, because some buttons prevent it to keep the keyboard open.
addEventListener('pointerdown', press, true);
for (const type of ['pointermove', 'pointerup', 'pointercancel'] as const) addEventListener(type, follow, true);
addEventListener('click', stopAfterDrag, true);
addEventListener('mousedown', keepSelection, true);
addEventListener('dragstart', (event) => event.preventDefault());
