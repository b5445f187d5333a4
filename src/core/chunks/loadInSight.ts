import { holdBackButton } from '../navigation/backButton';
import { usePrompt } from '../prompt';

/**
 * Loads a screen or an overlay, and shows the loading indicator if that takes more than 100 ms.
 * The back key then hides it. If `cancel` is given, the key also calls it, and ends the wait with undefined.
 */
export async function loadInSight<Loaded>(load: () => Promise<Loaded>, cancel?: () => void) {
  const { loading } = usePrompt();
  let end = () => {};
  const cancelled = new Promise<undefined>((resolve) => {
    const slow = setTimeout(() => {
      const hide = loading.show();
      const release =
        cancel &&
        holdBackButton('loading', () => {
          cancel();
          resolve(undefined);
        });
      end = () => {
        release?.();
        hide();
      };
    }, 100);
    end = () => clearTimeout(slow);
  });
  try {
    return await Promise.race([load(), cancelled]);
  } finally {
    end();
  }
}
