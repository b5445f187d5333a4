import type { HostName } from '../config/hosts';

/** What every platform route answers. */
export interface ReplyEnvelope<T = any> {
  status?: number;
  /** For the user: always plain text. */
  msg?: string;
  data: T;
  systime?: number;
  ssk?: string;
  [field: string]: any;
}

export interface RequestOptions {
  /** Further attempts after a transport failure. */
  retryCount?: number;
  /** Milliseconds before each further attempt. */
  retryInterval?: number;
  timeout?: number;
  /** Takes the place of this installation's own device id. */
  mac?: string;
  /** Route prefix, when the parameters carry no `_host`. */
  host?: string;
}

/** The route's parameters; `_host` is the route prefix of this call, `ssk` a session of the caller's choice. */
export type Params = Record<string, unknown> & { _host?: string; ssk?: string };

export type Method = 'GET' | 'POST';

export interface RequestService {
  /** A JSONP GET. */
  jsonp<T = any>(route: string, params?: Params, options?: RequestOptions): Promise<ReplyEnvelope<T>>;
  /** A form POST. */
  post<T = any>(route: string, params?: Params, options?: RequestOptions): Promise<ReplyEnvelope<T>>;
}

/** A row of the table of request services. */
export interface RequestBinding {
  host: HostName;
  /** The session when the caller gives none; absent: chosen by the address. */
  session?: () => string | undefined;
  /** False where the options' `host` has no effect. */
  takesHostOption?: boolean;
  /** Refuses the call before anything is sent. */
  refuse?: () => RequestFailure | undefined;
}

/**
 * Why a call failed. `reply`: the platform said so. `transport`: no usable answer.
 * `silent`: nothing was sent, and no tip is due: the child has no classroom account,
 * or the user has already been told.
 */
export class RequestFailure extends Error {
  readonly status?: number;
  readonly data?: any;

  constructor(readonly kind: 'reply' | 'transport' | 'silent', readonly reply: Partial<ReplyEnvelope>) {
    super(reply.msg ?? '');
    this.name = 'RequestFailure';
    this.status = reply.status;
    this.data = reply.data;
  }

  get msg() {
    return this.message;
  }
}
