import { inject, provide, ref, type InjectionKey, type Ref } from 'vue';

const key: InjectionKey<Readonly<Ref<boolean>>> = Symbol('arrival');

/** Timeout for the slide: `animationend` never fires while the page is hidden. */
const longestSlide = 1000;

/**
 * Provides a flag that is true while the screen slides in; returns the function that ends it.
 * Loaded content is rendered only afterwards, to keep the slide smooth.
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
