import { onScopeDispose, watch, type Ref } from 'vue';
import { isIOS } from '@/core/native/environment';
import { lockScreen } from '@/device/orientation';

/** On iOS, locks the screen to landscape while the native player is in full screen. */
export function useScreenTurn(video: Readonly<Ref<HTMLVideoElement | null>>) {
  if (!isIOS()) return;
  let isLandscape = false;

  function turn(toLandscape: boolean) {
    isLandscape = toLandscape;
    lockScreen(toLandscape ? 'landscape' : 'portrait');
  }

  const begin = () => turn(true);
  const end = () => isLandscape && turn(false);
  const hold = () => isLandscape && lockScreen('landscape');

  watch(video, (element, before) => {
    before?.removeEventListener('webkitbeginfullscreen', begin);
    before?.removeEventListener('webkitendfullscreen', end);
    element?.addEventListener('webkitbeginfullscreen', begin);
    element?.addEventListener('webkitendfullscreen', end);
  }, { flush: 'post' });
  window.addEventListener('orientationchange', hold);
  document.addEventListener('resume', hold);

  onScopeDispose(() => {
    window.removeEventListener('orientationchange', hold);
    document.removeEventListener('resume', hold);
    end();
  });
}
