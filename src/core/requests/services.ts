import { appConf } from '../config/appConf';
import type { HostName } from '../config/hosts';
import { useAppProfile } from '../profile';
import { sessions } from '../session/sessions';
import { sendCall, type Call } from './send';
import type { ID } from './shape';
import type { Method, Params, RequestOptions, RequestService } from './types';

export interface ServiceOptions<Host extends HostName> {
  /** Host for requests that have no `_host` parameter. */
  host: NoInfer<Host>;
  /** URL of each host. If absent, the URLs are read from `appConf` for every request. */
  prefixes?: Record<Host, string>;
  /** Returns the session to send. Defaults to the signed-in account's. */
  session?: Call['session'];
  /**
   * Id of the user on whose behalf requests are made, such as a parent's child.
   * It is sent as `uid` unless the request has its own.
   * A request with `uid: null` is made for the signed-in account itself.
   */
  uid?: ID;
  /** Returns false if the app no longer shows this service's data. If its session expires then, the user is not signed out. */
  isInUse?: () => boolean;
}

export function createService<Host extends HostName = HostName>({
  host,
  prefixes,
  session = () => sessions.ssk,
  uid,
  isInUse = () => true,
}: ServiceOptions<Host>): RequestService<Host> {
  const send = (
    method: Method,
    route: string,
    { _host = host, ...given }: Params<Host> = {},
    options?: RequestOptions,
  ) => {
    const { uid: named, ...own } = given;
    const params = named === null ? own : uid === undefined ? given : { ...own, uid: named || uid };
    return sendCall({ method, url: () => (prefixes ?? appConf)[_host] + route, params, session, isInUse }, options);
  };
  return {
    jsonp: (route, params, options) => send('GET', route, params, options),
    post: (route, params, options) => send('POST', route, params, options),
  };
}

/** `requestSV` and `requestP` send to the academy with the signed-in account's session. They differ only in their default host. */
export const requestSV = createService({ host: 'SV_HOST' });
export const requestP = createService({ host: 'SVP_HOST' });

/** Sends a request as POST if the profile lists the route in `requests.posts`, otherwise as JSONP GET. */
export const submit = <Host extends HostName>(service: RequestService<Host>, route: string, params: Params<Host>) =>
  service[useAppProfile().requests.posts?.includes(route) ? 'post' : 'jsonp'](route, params);
