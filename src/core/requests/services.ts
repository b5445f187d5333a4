import { appConf } from '../config/appConf';
import type { HostName } from '../config/hosts';
import { useProfile } from '../profile';
import { sessions } from '../session/sessions';
import { sendCall, type Call } from './send';
import type { ID } from './shape';
import type { Method, Params, RequestOptions, RequestService } from './types';

export interface ServiceOptions<Host extends HostName> {
  /** Default route prefix, for requests without `_host`. */
  host: NoInfer<Host>;
  /** Route prefixes of the server to use. Defaults to those in `appConf`, following any change of server. */
  prefixes?: Record<Host, string>;
  /** Returns the session to send. Defaults to the signed-in account's. */
  session?: Call['session'];
  /**
   * Default `uid` parameter: the person on whose behalf the account makes requests.
   * Pass `uid: null` to make a request for the account itself.
   */
  uid?: ID;
  /** Returns false once the service's data is no longer shown; losing its session then doesn't sign the user out. */
  isInUse?: () => boolean;
}

export function createService<Host extends HostName = HostName>(
  { host, prefixes, session = () => sessions.ssk, uid, isInUse = () => true }: ServiceOptions<Host>,
): RequestService<Host> {
  const send = (method: Method, route: string, { _host = host, ...given }: Params<Host> = {}, options?: RequestOptions) => {
    const { uid: named, ...own } = given;
    const params = named === null ? own : uid === undefined ? given : { ...own, uid: named || uid };
    return sendCall({ method, url: () => (prefixes ?? appConf)[_host] + route, params, session, isInUse }, options);
  };
  return {
    jsonp: (route, params, options) => send('GET', route, params, options),
    post: (route, params, options) => send('POST', route, params, options),
  };
}

/** Academy services with the signed-in account's session. The two differ only in their default route prefix. */
export const requestSV = createService({ host: 'SV_HOST' });
export const requestP = createService({ host: 'SVP_HOST' });

/** Sends a request as POST if the profile lists the route in `requests.posts`, otherwise as JSONP GET. */
export const submit = <Host extends HostName>(service: RequestService<Host>, route: string, params: Params<Host>) =>
  service[useProfile().requests.posts?.includes(route) ? 'post' : 'jsonp'](route, params);
