import { hasNative, send } from '../native/channel';
import { isAndroid } from '../native/environment';
import { utilsPlugin } from '../native/utilsPlugin';

/** Ends the page in which the main app shows this one; in a browser, the frame around it takes it away. */
export function closePage() {
  if (!hasNative()) window.parent.postMessage({ actionClose: 0 }, '*');
  else if (isAndroid()) utilsPlugin.finish();
  else send('SecondWebViewPlugin', 'close');
}
