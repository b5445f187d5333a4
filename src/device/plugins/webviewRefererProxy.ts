import { hasNative, sendToNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';

const service = 'WebviewRefererProxy';

/**
 * Returns the proxy URL through which the web view loads a media file with the referer that the
 * media servers require. URLs that need no proxy are returned unchanged.
 */
export function convertProxyUrl(address: string) {
  const origin = window.deviceBridge?.assetOrigin;
  if (!origin || isAndroid() || address.startsWith(origin)) return address;
  return address.replace(
    /^(https?):\/\/(.*)$/s,
    (_whole, scheme: string, rest: string) => `${origin}/_${scheme}_referer_${encodeURIComponent(rest)}`,
  );
}

const media = 'img, video, audio';

function convert(element: Element) {
  const address = element.getAttribute('src');
  const converted = address && convertProxyUrl(address);
  if (converted && converted !== address) element.setAttribute('src', converted);
}

function convertAll(node: Node) {
  if (!(node instanceof Element)) return;
  if (node.matches(media)) convert(node);
  node.querySelectorAll(media).forEach(convert);
}

/** Sets the referer, and from then on routes the page's images, videos and audio through the proxy. */
export function setMediaReferer(referer: string) {
  if (!hasNative(service)) return;
  sendToNative(service, 'setReferer', [referer]);
  new MutationObserver((changes) =>
    changes.forEach(({ type, target, addedNodes }) => {
      if (type === 'attributes') convertAll(target);
      else addedNodes.forEach(convertAll);
    }),
  ).observe(document.body, { subtree: true, childList: true, attributes: true, attributeFilter: ['src'] });
}
