import { holdBackButton } from '../navigation/backButton';
import { usePrompt } from '../prompt';

/**
 * Loads a screen or an overlay, and shows the loading indicator if that takes more than 100 ms.
 * The back key then hides it and calls `cancel`.
 */
export async function loadInSight<Loaded>(load: () => Promise<Loaded>, cancel: () => void) {
  const { loading } = usePrompt();
  let end = () => {};
  const slow = setTimeout(() => {
    loading.show();
    const release = holdBackButton('loading', () => {
      cancel();
      end();
    });
    end = () => {
      end = () => {};
      release();
      loading.hide();
    };
  }, 100);
  try {
    return await load();
  } finally {
    clearTimeout(slow);
    end();
  }
}
