import { appConf } from '@/core/config/appConf';
import { originOf } from '@/core/session/sessions';

function parse(address: string) {
  try {
    return new URL(address, location.href);
  } catch {
    return undefined;
  }
}

/** True for http(s) URLs, the only ones that may be framed inside the app. */
export const isWebAddress = (address: string) => /^https?:$/.test(parse(address)?.protocol ?? '');

/**
 * Returns an iframe's `sandbox` value. A page from the app's own origin doesn't get
 * `allow-same-origin`, because it could then access the app and its sessions.
 */
export const sandboxOf = (address: string) =>
  `allow-scripts allow-forms allow-popups allow-modals allow-presentation${originOf(address) === location.origin ? '' : ' allow-same-origin'}`;

/** True for URLs that may be played or shown as media: http(s), or local files. */
export const isMediaAddress = (address: string) => /^(https?|file|app|blob):$/.test(parse(address)?.protocol ?? '');

/** Returns the URL of the web viewer for an office document. */
export const documentPage = (url: string) =>
  `${appConf.pptViewHost}${appConf.documentPage}?src=${encodeURIComponent(url)}&access_token=1&access_token_ttl=0&wdMobileHost=2`;

/**
 * Returns the URL of the external platform's player for a lesson, or '' if `lessonHosts` doesn't list its host.
 * The scheme is taken from that list, because the platform may send the host without one, or with "http:".
 */
export function sharePlayerPage({
  host = '',
  swlid,
  uname = '',
}: {
  host?: string;
  swlid?: string | number;
  uname?: string;
}) {
  const page = parse(host.replace(/^(https?:)?\/*/i, 'https://'));
  const lessonHost = appConf.lessonHosts.map(parse).find((known) => known?.host === page?.host);
  if (!page || !lessonHost) return '';
  page.protocol = lessonHost.protocol;
  page.searchParams.set('swlid', String(swlid));
  page.searchParams.set('uname', uname);
  page.searchParams.set('moblieOpenQueation', 'true');
  return page.href;
}
