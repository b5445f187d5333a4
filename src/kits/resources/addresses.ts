import { appConf } from '@/core/config/appConf';

function parse(address: string) {
  try {
    return new URL(address, location.href);
  } catch {
    return undefined;
  }
}

/** Only pages of the web may be shown inside the app. */
export const isWebAddress = (address: string) => /^https?:$/.test(parse(address)?.protocol ?? '');

/** Media may also be files of the app itself. */
export const isMediaAddress = (address: string) => /^(https?|file|app|blob):$/.test(parse(address)?.protocol ?? '');

/** The page that shows an office document. */
export const documentPage = (url: string) =>
  `${appConf.pptViewHost}/op/embed.aspx/?src=${encodeURIComponent(url)}&access_token=1&access_token_ttl=0&wdMobileHost=2`;

/** The outside platform's page that plays one of its lessons. */
export function sharePlayerPage({ host = '', swlid, uname = '' }: { host?: string; swlid?: string | number; uname?: string }) {
  const page = host ? parse(host) : undefined;
  if (!page) return '';
  page.searchParams.set('swlid', String(swlid));
  page.searchParams.set('uname', uname);
  page.searchParams.set('moblieOpenQueation', 'true');
  return page.href;
}
