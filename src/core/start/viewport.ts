import { useProfile, type Enlargement } from '../profile';

const narrowest = 360;

const usual: Enlargement = { above: 460, width: 460, square: 1.45 };

/** The scale at which a screen shows the app as a phone does, taken from its short side: it holds however the device is turned. */
function viewportScale(width: number, height: number) {
  const short = Math.min(width, height);
  const long = Math.max(width, height);
  const { above, width: own, square } = useProfile().enlargement ?? usual;
  if (short > above) return Math.min(long / short < square ? long / 615 : short / own, 2);
  return Math.min(short / narrowest, 1);
}

/** Shows the app at phone size on tablets and on very small phones. */
function fitViewport() {
  const tag = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  const { clientWidth, clientHeight } = document.documentElement;
  const scale = viewportScale(clientWidth, clientHeight);
  if (!tag || scale === 1) return;
  // Without a width of its own the page is as wide as the screen at this scale, also after a turn.
  tag.content = `initial-scale=${scale}, minimum-scale=${scale}, maximum-scale=${scale}, user-scalable=no, viewport-fit=cover`;
}

export function watchViewport() {
  setTimeout(fitViewport, 100);
}
