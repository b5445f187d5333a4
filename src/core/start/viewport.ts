const widest = 460;
const narrowest = 360;

/** The scale at which a portrait screen shows the app as a phone does; 1: as it is. */
function viewportScale(width: number, height: number) {
  if (height < width) return 1;
  if (width > widest) return Math.min(height / width < 1.45 ? height / 615 : width / widest, 2);
  return Math.min(width / narrowest, 1);
}

/** Shows the app at phone size on tablets and on very small phones. */
function fitViewport() {
  const tag = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  const { clientWidth, clientHeight } = document.documentElement;
  const scale = viewportScale(clientWidth, clientHeight);
  if (!tag || scale === 1) return;
  const width = clientWidth < narrowest ? narrowest : clientWidth / scale;
  tag.content = `width=${width}, initial-scale=${scale}, minimum-scale=${scale}, maximum-scale=${scale}, user-scalable=no, viewport-fit=cover`;
}

/** True while a video fills the screen: turning the phone then leaves the viewport alone. */
export const videoFullScreen = { value: false };

export function watchViewport() {
  setTimeout(fitViewport, 100);
  window.addEventListener('orientationchange', () => {
    if (!videoFullScreen.value) setTimeout(fitViewport, 1100);
  });
}
