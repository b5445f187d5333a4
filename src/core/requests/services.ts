import { appConf } from '../config/appConf';
import type { HostName } from '../config/hosts';
import { useProfile } from '../profile';
import { sessions } from '../session/sessions';
import { sendCall, type Call } from './send';
import type { ID } from './shape';
import type { Method, Params, RequestOptions, RequestService } from './types';

export interface ServiceOptions<Host extends HostName> {
  /** The route prefix of calls that name none. */
  host: NoInfer<Host>;
  /** The prefixes of the server to talk to; absent: the app's own, also after it has moved. */
  prefixes?: Record<Host, string>;
  /** Whose session the calls carry; absent: the signed-in account's. */
  session?: Call['session'];
  /** Named in every call that names nobody: whom the account asks for. With `uid: null` a call is the account's own. */
  uid?: ID;
  /** False once nobody looks at what the calls are for: a session lost then ends nothing. */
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

/** As the signed-in account; the two differ in the route prefix that most of their routes have. */
export const requestSV = createService({ host: 'SV_HOST' });
export const requestP = createService({ host: 'SVP_HOST' });

/** Posts what this app's platform wants posted, and asks by address otherwise. */
export const submit = <Host extends HostName>(service: RequestService<Host>, route: string, params: Params<Host>) =>
  service[useProfile().requests.posts?.includes(route) ? 'post' : 'jsonp'](route, params);
