import { reactive, shallowRef, type ShallowRef } from 'vue';
import { usePage, type Page } from '@/ui/frame/usePage';

/**
 * A report section that loads independently. `value` is its data, undefined while
 * loading or if there is none. `page` is its loading state.
 */
export interface Part<Value> {
  value?: Value;
  page: Page;
}

const isNothing = (value: unknown) => value === undefined || (Array.isArray(value) && !value.length);

export function useReportPart<Value>(load: () => Promise<Value | undefined>): Part<Value> {
  const value: ShallowRef<Value | undefined> = shallowRef();
  const page = usePage(async (isCurrent) => {
    const found = await load();
    if (isCurrent()) value.value = found;
    return !isNothing(found);
  });
  return reactive({ value, page }) as Part<Value>;
}

/** Creates a report section whose data is extracted from another section's by `read`. Both share one loading state. */
export const subPart = <Whole, Value>(part: Part<Whole>, read: (whole: Whole) => Value | undefined): Part<Value> => ({
  get value() {
    return part.value === undefined ? undefined : read(part.value);
  },
  get page() {
    return { ...part.page, dataNone: isNothing(this.value) };
  },
});

/**
 * Combines the loading states of a report's sections into one:
 * - loaded as soon as any section has data
 * - empty if all sections are empty
 * - failed if every section has failed or is empty, and at least one has failed
 */
export function combinePages(parts: Part<unknown>[]): Page {
  const every = (isSo: (page: Page) => boolean) => parts.every(({ page }) => isSo(page));
  return {
    isLoaded: parts.some(({ page }) => page.isLoaded && !page.dataNone),
    dataNone: every(({ dataNone }) => dataNone),
    dataError: every(({ dataError, dataNone }) => dataError || dataNone) && !every(({ dataNone }) => dataNone),
    failure: parts.find(({ page }) => page.dataError)?.page.failure,
    reload: async () => void (await Promise.all(parts.map(({ page }) => page.reload()))),
  };
}
