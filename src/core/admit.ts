import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import { showFailure } from './requests';

/**
 * Resolves with true if the user may open paid content. If `isPaid()` is false, somebody may have paid since it was loaded, so
 * this calls `refresh` first, and `refuse` only if that changes nothing. If `refresh` fails, or the user presses back or
 * leaves the screen meanwhile, the content stays closed without a refusal.
 */
export async function admit(isPaid: () => boolean, refresh: () => Promise<unknown>, refuse: () => unknown) {
  if (isPaid()) return true;
  const { current } = useNavigation();
  try {
    await usePrompt().loading.toOpen(refresh());
    if (useNavigation().current !== current) return false;
    if (isPaid()) return true;
    await refuse();
  } catch (error) {
    showFailure(error);
  }
  return false;
}
