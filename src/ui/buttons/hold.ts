import type { Directive } from 'vue';

const long = 500;
const steady = 10;

/** Long-press directive: calls its handler after 500 ms and suppresses the click that follows. */
export const vHold: Directive<HTMLElement, () => void> = {
  mounted(element, binding) {
    let timer: ReturnType<typeof setTimeout>;
    let start = { x: 0, y: 0 };
    let hasHeld = false;
    const end = () => clearTimeout(timer);

    element.addEventListener('pointerdown', ({ clientX: x, clientY: y }) => {
      hasHeld = false;
      start = { x, y };
      timer = setTimeout(() => {
        hasHeld = true;
        binding.value();
      }, long);
    });
    element.addEventListener('pointermove', ({ clientX, clientY }) => {
      if (Math.hypot(clientX - start.x, clientY - start.y) > steady) end();
    });
    for (const event of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(event, end);
    element.addEventListener('contextmenu', (event) => event.preventDefault());
    element.addEventListener(
      'click',
      (event) => {
        if (!hasHeld) return;
        hasHeld = false;
        event.stopPropagation();
        event.preventDefault();
      },
      true,
    );
  },
};
