import { inject, provide, ref, type InjectionKey, type Ref } from 'vue';

const key: InjectionKey<Readonly<Ref<boolean>>> = Symbol('arrival');

/** A slide that has not ended by then never will: nobody sees the page. */
const longestSlide = 1000;

/** While a screen slides in. Drawing what it loads would hold up the slide, so that waits until it stands. */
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
