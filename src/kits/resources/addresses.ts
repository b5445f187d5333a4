import { appConf } from '@/core/config/appConf';
import { isSafeLine, originOf } from '@/core/session/sessions';

function parse(address: string) {
  try {
    return new URL(address, location.href);
  } catch {
    return undefined;
  }
}

/** Only pages of the web may be shown inside the app. */
export const isWebAddress = (address: string) => /^https?:$/.test(parse(address)?.protocol ?? '');

/** What a framed page may do. One of the app's own origin would otherwise reach into the app and its sessions. */
export const sandboxOf = (address: string) =>
  `allow-scripts allow-forms allow-popups allow-modals allow-presentation${originOf(address) === location.origin ? '' : ' allow-same-origin'}`;

/** Media may also be files of the app itself. */
export const isMediaAddress = (address: string) => /^(https?|file|app|blob):$/.test(parse(address)?.protocol ?? '');

/** The page that shows an office document. */
export const documentPage = (url: string) =>
  `${appConf.pptViewHost}${appConf.documentPage}?src=${encodeURIComponent(url)}&access_token=1&access_token_ttl=0&wdMobileHost=2`;

/** Lessons of outside platforms play only on the configured hosts, over a safe line. */
export const isLessonHost = (address = '') =>
  isSafeLine(address) && appConf.lessonHosts.some((host) => originOf(host) === originOf(address));

/** The outside platform's page that plays one of its lessons. */
export function sharePlayerPage({ host = '', swlid, uname = '' }: { host?: string; swlid?: string | number; uname?: string }) {
  const page = host ? parse(host) : undefined;
  if (!page) return '';
  page.searchParams.set('swlid', String(swlid));
  page.searchParams.set('uname', uname);
  page.searchParams.set('moblieOpenQueation', 'true');
  return page.href;
}
