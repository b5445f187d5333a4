import { onScopeDispose, reactive } from 'vue';
import { useCover } from '@/core/navigation';
import { failureText, showFailure } from '@/core/requests';
import { RequestFailure } from '@/core/requests/types';

export interface Page {
  isLoaded: boolean;
  dataError: boolean;
  /** True if there is nothing to show. */
  dataNone: boolean;
  /** Error message of a failed first load. Later failures are shown as a toast over the existing content. */
  failure?: string;
  /** True while a load is in flight. */
  isLoading?: boolean;
  reload: () => Promise<void>;
}

/**
 * Runs `load` at once and again on `reload`, and returns the loading state. `load` returns false if there is nothing to show.
 * A load's outcome is ignored if a newer load has started or the component was unmounted.
 * While the screen is covered, a load waits until the user is back.
 */
export function usePage(load: (isCurrent: () => boolean) => Promise<boolean | void>): Page {
  let loads = 0;
  const cover = useCover();
  const page = reactive({ isLoaded: false, dataError: false, dataNone: false, failure: '', isLoading: false, reload });

  async function reload() {
    const ticket = ++loads;
    const isCurrent = () => ticket === loads;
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

/**
 * Reloads and shows the loading state instead of the old content. Use it when the user
 * has picked something else to show, such as another subject.
 */
export function restart(page: Page) {
  Object.assign(page, { isLoaded: false, dataNone: false });
  return page.reload();
}
