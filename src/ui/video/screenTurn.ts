import { onScopeDispose, watch, type Ref } from 'vue';
import { isIOS } from '@/core/native/environment';
import { holdBackButton, useIsOnTop } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { lockScreen } from '@/device/orientation';

/**
 * Locks the screen to landscape while the video is in full screen: on iOS in every app, on Android if the app `turnsVideos`.
 * On Android, the back key then leaves full screen, in every app.
 */
export function useScreenTurn(video: Readonly<Ref<HTMLVideoElement | null>>) {
  const { turnsVideos } = useAppProfile();
  let isLandscape = false;
  let releaseBack = () => {};

  function turn(toLandscape: boolean) {
    isLandscape = toLandscape;
    lockScreen(toLandscape ? 'landscape' : 'portrait');
  }

  const begin = () => turn(true);
  const hold = () => isLandscape && lockScreen('landscape');

  function end() {
    releaseBack();
    if (isLandscape) turn(false);
  }

  function leave() {
    if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
    end();
  }

  function follow() {
    end();
    if (!document.fullscreenElement) return;
    if (turnsVideos) begin();
    releaseBack = holdBackButton('fullScreen', leave);
  }

  const handlers = Object.entries(
    isIOS() ? { webkitbeginfullscreen: begin, webkitendfullscreen: end } : { fullscreenchange: follow },
  );

  watch(
    video,
    (element, before) => {
      // A removed video fires no event.
      if (before) end();
      for (const [name, handler] of handlers) {
        before?.removeEventListener(name, handler);
        element?.addEventListener(name, handler);
      }
    },
    { flush: 'post' },
  );
  // A covered screen keeps its video, so leave full screen if a tapped notification opens another screen.
  if (!isIOS()) watch(useIsOnTop(), (isOnTop) => isOnTop || leave());
  window.addEventListener('orientationchange', hold);
  document.addEventListener('resume', hold);

  onScopeDispose(() => {
    window.removeEventListener('orientationchange', hold);
    document.removeEventListener('resume', hold);
    end();
  });
}
