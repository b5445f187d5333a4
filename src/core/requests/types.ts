import type { HostName } from '../config/hosts';

/** The envelope of every platform reply; parse `data` with `dataOf`. */
export interface ReplyEnvelope {
  status?: number;
  /** Message for the user; always plain text. */
  msg?: string;
  data?: unknown;
  /** The server's time in milliseconds. */
  systime?: number;
  ssk?: string;
}

export interface RequestOptions {
  /** Number of retries after a transport failure. */
  retryCount?: number;
  /** Milliseconds before each retry. */
  retryInterval?: number;
  timeout?: number;
  /** Overrides this installation's device id. */
  mac?: string;
  /**
   * True if the request must not be resent with a renewed device session, because it
   * opens or checks a session itself or has already been resent.
   */
  resumes?: boolean;
  /**
   * True if the device records what has arrived, so that it isn't sent again or reported as unsent. A success then
   * resolves even if the user has signed out meanwhile; otherwise the promise would stay pending.
   */
  recordsArrival?: boolean;
}

/** A request's parameters. Two are special: `_host` overrides the service's default host, and `ssk` overrides its session. */
export type Params<Host extends HostName = HostName> = Record<string, unknown> & { _host?: Host; ssk?: string };

export type Method = 'GET' | 'POST';

/** Sends requests to one server with one account's session: see `createService`. */
export interface RequestService<Host extends HostName = HostName> {
  /** A JSONP GET. */
  jsonp(route: string, params?: Params<Host>, options?: RequestOptions): Promise<ReplyEnvelope>;
  /** A form POST. */
  post(route: string, params?: Params<Host>, options?: RequestOptions): Promise<ReplyEnvelope>;
}

/**
 * A failed request. Its `kind` is one of:
 * - `reply`: the platform returned an error.
 * - `transport`: there was no usable reply.
 * - `unknown`: the action may or may not have happened, as with a payment in a payment app.
 * - `silent`: no toast should be shown, for example because the user has already been informed.
 */
export class RequestFailure extends Error {
  readonly status?: number;
  readonly data?: unknown;

  /** `httpStatus` is set if the server responded with an HTTP error. */
  constructor(
    readonly kind: 'reply' | 'transport' | 'unknown' | 'silent',
    readonly reply: Partial<ReplyEnvelope> = {},
    readonly httpStatus?: number,
  ) {
    super(reply.msg ?? '');
    this.name = 'RequestFailure';
    this.status = reply.status;
    this.data = reply.data;
  }

  get msg() {
    return this.message;
  }
}
