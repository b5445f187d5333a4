import { reactive, shallowRef, type ShallowRef } from 'vue';
import { usePage, type Page } from '@/ui/frame/usePage';

/** A part of a report that loads independently. `value` is undefined while loading or if there is no data. */
export interface Part<Value> {
  value?: Value;
  page: Page;
}

const isNothing = (value: unknown) => value === undefined || (Array.isArray(value) && !value.length);

export function usePart<Value>(load: () => Promise<Value | undefined>): Part<Value> {
  const value: ShallowRef<Value | undefined> = shallowRef();
  const page = usePage(async (isCurrent) => {
    const found = await load();
    if (isCurrent()) value.value = found;
    return !isNothing(found);
  });
  return reactive({ value, page }) as Part<Value>;
}

/** Derives a part from one piece of another part's value, sharing its loading state. */
export const subPart = <Whole, Value>(part: Part<Whole>, read: (whole: Whole) => Value | undefined): Part<Value> => ({
  get value() { return part.value === undefined ? undefined : read(part.value); },
  get page() { return { ...part.page, dataNone: isNothing(this.value) }; },
});

/**
 * Combines parts into one page state: loaded as soon as any part has data, empty if all
 * are empty, and failed if all that aren't empty have failed.
 */
export function wholePage(parts: Part<unknown>[]): Page {
  const every = (isSo: (page: Page) => boolean) => parts.every(({ page }) => isSo(page));
  return {
    isLoaded: parts.some(({ page }) => page.isLoaded && !page.dataNone),
    dataNone: every(({ dataNone }) => dataNone),
    dataError: every(({ dataError, dataNone }) => dataError || dataNone) && !every(({ dataNone }) => dataNone),
    failure: parts.find(({ page }) => page.dataError)?.page.failure,
    reload: async () => void await Promise.all(parts.map(({ page }) => page.reload())),
  };
}
