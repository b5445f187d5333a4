import type { SwipeInstance } from 'vant';
import type { Ref } from 'vue';
import { onResize } from '@/core/onResize';

/**
 * Keeps a Vant swipe on `shown`, its current item, when the window is resized. The returned function puts
 * it there at once, without an animation.
 *
 * After wrapping around, Vant stands one past the end. When it measures again, it takes that for another
 * page and emits no `change`, so the user would see one page and act on another.
 */
export function useRealign(swipe: Readonly<Ref<SwipeInstance | null>>, shown: () => number) {
  function realign() {
    if (!swipe.value) return;
    // Don't use `swipeTo`, because it would end a drag and leave the swipe between two pages.
    // `state` is undocumented; the grading journeys fail if it changes.
    swipe.value.state.active = shown();
    swipe.value.resize();
  }
  // Wait a frame, so that Vant has measured first, and a swipe inside another gets the outer one's new width.
  onResize(() => void requestAnimationFrame(realign));
  return realign;
}
