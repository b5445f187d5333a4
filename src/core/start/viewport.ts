import { useAppProfile, type Enlargement } from '../profile';

const narrowest = 360;

const usual: Enlargement = { above: 460, width: 460, square: 1.45 };

/**
 * Returns the scale at which the app looks as on a phone. Uses the short and long
 * sides, so that the result is the same in both orientations.
 */
function viewportScale(width: number, height: number) {
  const short = Math.min(width, height);
  const long = Math.max(width, height);
  const { above, width: own, square } = useAppProfile().enlargement ?? usual;
  if (short > above) return Math.min(long / short < square ? long / 615 : short / own, 2);
  return Math.min(short / narrowest, 1);
}

/** Scales the viewport on tablets and on very small phones, so that the layout looks as on an ordinary phone. */
function fitViewport() {
  const tag = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  const { clientWidth, clientHeight } = document.documentElement;
  const scale = viewportScale(clientWidth, clientHeight);
  if (!tag || scale === 1) return;
  // Leave out `width`, so that the page fills the screen at this scale, also after a rotation.
  tag.content = `initial-scale=${scale}, minimum-scale=${scale}, maximum-scale=${scale}, user-scalable=no, viewport-fit=cover`;
}

export function watchViewport() {
  // In a frame, drop the theme's safe-area padding, because the page around the frame already keeps clear of the notch.
  if (window.parent !== window) document.body.style.padding = '0';
  setTimeout(fitViewport, 100);
}
