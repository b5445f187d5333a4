import { appConf } from '../config/appConf';
import { sessions } from '../session/sessions';
import { sendCall } from './send';
import { RequestFailure, type Method, type Params, type RequestBinding, type RequestOptions, type RequestService } from './types';

function bind({ host, session, takesHostOption = true, refuse }: RequestBinding): RequestService {
  const send = async (method: Method, route: string, params: Params = {}, options: RequestOptions = {}) => {
    const refusal = refuse?.();
    if (refusal) throw refusal;
    const prefix = params._host || (takesHostOption && options.host) || appConf[host];
    return sendCall<any>(method, prefix + route, { ...params, ssk: params.ssk || session?.() }, options);
  };
  return {
    jsonp: (route, params, options) => send('GET', route, params, options),
    post: (route, params, options) => send('POST', route, params, options),
  };
}

const noClassroomAccount = () =>
  sessions.child?.bvinfo ? undefined : new RequestFailure('silent', {});

/** The classroom platform. */
export const request = bind({ host: 'BV_HOST' });
export const $requestCB = bind({ host: 'CB_HOST' });
export const $requestCP = bind({ host: 'E_HOST' });
/** The classroom platform, for a child that has an account there. */
export const $request = bind({
  host: 'BV_HOST',
  session: () => sessions.child?.bvinfo?.ssk,
  refuse: noClassroomAccount,
});

/** The academy platform, as the parent. */
export const requestM = bind({ host: 'T_HOST' });
export const requestSV = bind({ host: 'SV_HOST' });
export const requestP = bind({ host: 'SVP_HOST' });
export const requestPVP = bind({ host: 'SV_HOST', session: () => sessions.ssk, takesHostOption: false });
/** The academy platform, as the selected child. */
export const requestPV = bind({ host: 'SV_HOST', session: () => sessions.child?.ssk, takesHostOption: false });
