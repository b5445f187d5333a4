import { hasNative, sendToNative } from '../native/channel';
import { isAndroid } from '../native/environment';
import { utilsPlugin } from '../native/utilsPlugin';

/** Closes the web view in which the main app shows this sub-app. In a browser, asks the parent page to remove the frame. */
export function closePage() {
  if (!hasNative()) window.parent.postMessage({ actionClose: 0 }, '*');
  else if (isAndroid()) utilsPlugin.finish();
  else sendToNative('SecondWebViewPlugin', 'close');
}
