import { onScopeDispose, reactive } from 'vue';
import { useCover } from '@/core/navigation';
import { failureText, showFailure } from '@/core/requests';
import { RequestFailure } from '@/core/requests/types';

export interface Page {
  isLoaded: boolean;
  dataError: boolean;
  /** There is nothing to show. */
  dataNone: boolean;
  /** Why the first load failed, for the user; a later failure is told in a tip over what is shown. */
  failure?: string;
  /** An answer is on its way. */
  isLoading?: boolean;
  reload: () => Promise<void>;
}

/**
 * A screen's data: loads at once, and again on `reload`. `load` returns false when
 * there is nothing to show. An answer that a later load has overtaken, or that comes
 * after the screen has gone, is dropped. A covered screen loads when the user is back.
 */
export function usePage(load: (isCurrent: () => boolean) => Promise<boolean | void>): Page {
  let loads = 0;
  const cover = useCover();
  const page = reactive({ isLoaded: false, dataError: false, dataNone: false, failure: '', isLoading: false, reload });

  async function reload() {
    const own = ++loads;
    const isCurrent = () => own === loads;
    Object.assign(page, { dataError: false, isLoading: true });
    try {
      const isBack = cover();
      if (isBack) await isBack;
      if (!isCurrent()) return;
      const hasData = await load(isCurrent);
      if (isCurrent()) Object.assign(page, { isLoaded: true, dataNone: hasData === false });
    } catch (error) {
      if (!isCurrent()) return;
      const isEmpty = error instanceof RequestFailure && error.kind === 'silent';
      Object.assign(page, isEmpty ? { isLoaded: true, dataNone: true } : { dataError: true });
      if (page.isLoaded) showFailure(error);
      else page.failure = failureText(error);
    } finally {
      if (isCurrent()) page.isLoading = false;
    }
  }

  onScopeDispose(() => loads++, true);
  void reload();
  return page;
}

/** Another selection: what is shown goes at once, and what is still on its way for it is dropped. */
export function restart(page: Page) {
  Object.assign(page, { isLoaded: false, dataNone: false });
  return page.reload();
}
