import { reactive } from 'vue';

const mostZoom = 5;

interface Fingers {
  distance: number;
  x: number;
  y: number;
}

/**
 * Pinch zoom and pan for an element inside a frame. `begin` is called when a second finger touches,
 * `end` once all fingers are lifted. Gestures with one finger are ignored.
 */
export function usePinch(begin: () => void, end: () => void) {
  const view = reactive({ zoom: 1, x: 0, y: 0 });
  const points = new Map<number, PointerEvent>();
  let before: Fingers | undefined;

  function measure(frame: Element): Fingers {
    const [one, other] = [...points.values()] as [PointerEvent, PointerEvent];
    const { left, top } = frame.getBoundingClientRect();
    return {
      distance: Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY),
      x: (one.clientX + other.clientX) / 2 - left,
      y: (one.clientY + other.clientY) / 2 - top,
    };
  }

  function press(event: PointerEvent) {
    points.set(event.pointerId, event);
    if (points.size !== 2) return;
    if (!before) begin();
    before = measure(event.currentTarget as Element);
  }

  function move(event: PointerEvent) {
    if (!points.has(event.pointerId)) return;
    points.set(event.pointerId, event);
    if (!before || points.size !== 2) return;
    const frame = event.currentTarget as Element;
    const now = measure(frame);
    const zoom = Math.min(Math.max((view.zoom * now.distance) / before.distance, 1), mostZoom);
    // Keep the point between the fingers fixed, and clamp so that the view still fills its frame.
    const place = (to: number, from: number, offset: number, size: number) =>
      Math.min(Math.max(to - ((from - offset) * zoom) / view.zoom, size * (1 - zoom)), 0);
    Object.assign(view, {
      zoom,
      x: place(now.x, before.x, view.x, frame.clientWidth),
      y: place(now.y, before.y, view.y, frame.clientHeight),
    });
    before = now;
  }

  function lift(event: PointerEvent) {
    points.delete(event.pointerId);
    if (points.size || !before) return;
    before = undefined;
    end();
  }

  return { view, press, move, lift };
}
