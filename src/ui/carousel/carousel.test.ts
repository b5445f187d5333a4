import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { h, nextTick, reactive } from 'vue';
import { openScreen } from '../../../tests/openScreen';
import PageCarousel from './PageCarousel.vue';

const width = 100;
beforeEach(() => {
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(width);
});

/** Waits until the carousel has turned. Vant waits for two frames before it does. */
async function untilTurned() {
  for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  await nextTick();
}

const shiftOf = (element: Element) => Number(/-?\d+/.exec((element as HTMLElement).style.transform) ?? 0);

function openCarousel(options: { total: number; stops?: boolean; isInstant?: boolean }) {
  const props = reactive({ ...options, modelValue: 0 });
  /** The pages that the user swiped to, and `end` events. */
  const events: (number | 'end')[] = [];
  const listeners = {
    'onUpdate:modelValue': (page: number) => {
      events.push(page);
      props.modelValue = page;
    },
    onEnd: () => events.push('end'),
  };
  const { root, close } = openScreen(() =>
    h(PageCarousel, { ...props, ...listeners }, { default: ({ index }: { index: number }) => index }),
  );
  onTestFinished(close);
  const items = () => [...root.querySelectorAll('.van-swipe-item')];
  return {
    props,
    events,
    /** Returns the index of the page in view. */
    seen() {
      const track = shiftOf(root.querySelector('.van-swipe__track')!);
      const item = items().find((one, place) => track + place * width + shiftOf(one) === 0);
      return Number(item?.textContent || NaN);
    },
    /** Swipes with a finger that is moved to each of these distances from its start. */
    async swipe(...distances: number[]) {
      const touch = (type: string, ...touches: object[]) =>
        items()[0]!.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches }));
      touch('touchstart', { clientX: width, clientY: 0 });
      for (const distance of distances) touch('touchmove', { clientX: width + distance, clientY: 0 });
      touch('touchend');
      await untilTurned();
    },
  };
}

it.each([
  ['forward', [1, 2, 3, 4]],
  ['back past the first page', [6, 5, 4, 3]],
  ['forward and back', [1, 0, 6]],
  ['forward and to a distant page', [1, 4]],
])('ends at the right page if buttons turn it several times within two frames: %s', async (_, turns) => {
  for (const isInstant of [false, true]) {
    const { props, events, seen } = openCarousel({ total: 7, isInstant });
    for (const page of turns) {
      props.modelValue = page;
      await nextTick();
    }
    await untilTurned();
    expect([seen(), events]).toEqual([turns.at(-1), []]);
  }
});

it('turns by swipes, also while pages are added', async () => {
  const { props, events, seen, swipe } = openCarousel({ total: 2 });
  for (const [total, page] of Object.entries({ 2: 1, 3: 2, 4: 3, 5: 4 })) {
    props.total = Number(total);
    await untilTurned();
    await swipe(-60);
    expect([seen(), events.at(-1)]).toEqual([page, page]);
  }
  await swipe(-60);
  expect(seen()).toBe(0);
});

it('stops at the first and last page if told so', async () => {
  const { events, seen, swipe } = openCarousel({ total: 2, stops: true });
  await swipe(60);
  await swipe(-60);
  await swipe(-60);
  // The finger turns back, and then on again.
  await swipe(60, -20);
  expect([seen(), events]).toEqual([1, ['end', 1, 'end']]);
});
