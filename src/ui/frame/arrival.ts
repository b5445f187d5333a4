import { inject, provide, ref, type InjectionKey, type Ref } from 'vue';

const key: InjectionKey<Readonly<Ref<boolean>>> = Symbol('arrival');

/** Milliseconds after which the slide counts as finished even without `animationend`, which never fires while the browser tab is hidden. */
const longestSlide = 1000;

/**
 * Provides a flag that is true while the screen slides in. Returns a function that clears the flag.
 * Components use the flag to postpone rendering newly loaded content, which keeps the slide smooth.
 */
export function provideArrival(slides: boolean) {
  const isArriving = ref(slides);
  const end = () => {
    isArriving.value = false;
  };
  if (slides) setTimeout(end, longestSlide);
  provide(key, isArriving);
  return end;
}

export const useArrival = () => inject(key, () => ref(false), true);
