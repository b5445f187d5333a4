import type { HostName } from '../config/hosts';

/** What every platform route answers; `data` becomes a record with `dataOf`. */
export interface ReplyEnvelope {
  status?: number;
  /** For the user: always plain text. */
  msg?: string;
  data?: unknown;
  /** The server's time in milliseconds. */
  systime?: number;
  ssk?: string;
}

export interface RequestOptions {
  /** Further attempts after a transport failure. */
  retryCount?: number;
  /** Milliseconds before each further attempt. */
  retryInterval?: number;
  timeout?: number;
  /** Takes the place of this installation's own device id. */
  mac?: string;
  /** Asks about the session itself: another one in its place would be no answer. */
  resumes?: boolean;
}

/**
 * The route's parameters. `_host` names another route prefix of the same service,
 * `ssk` a session of the caller's choice.
 */
export type Params<Host extends HostName = HostName> = Record<string, unknown> & { _host?: Host; ssk?: string };

export type Method = 'GET' | 'POST';

/** Sends calls to one server under one account's session: see `createService`. */
export interface RequestService<Host extends HostName = HostName> {
  /** A JSONP GET. */
  jsonp(route: string, params?: Params<Host>, options?: RequestOptions): Promise<ReplyEnvelope>;
  /** A form POST. */
  post(route: string, params?: Params<Host>, options?: RequestOptions): Promise<ReplyEnvelope>;
}

/**
 * Why a call failed. `reply`: the platform said so. `transport`: no usable answer.
 * `unknown`: it was done or it was not, as with a payment that another app makes.
 * `silent`: no tip is due: the child has no classroom account, the session has been
 * replaced, or the user has already been told.
 */
export class RequestFailure extends Error {
  readonly status?: number;
  readonly data?: unknown;

  /** `httpStatus` is there where a server was reached and gave an error in place of a reply. */
  constructor(readonly kind: 'reply' | 'transport' | 'unknown' | 'silent', readonly reply: Partial<ReplyEnvelope> = {}, readonly httpStatus?: number) {
    super(reply.msg ?? '');
    this.name = 'RequestFailure';
    this.status = reply.status;
    this.data = reply.data;
  }

  get msg() {
    return this.message;
  }
}
