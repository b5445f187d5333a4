import type { Shape, Wire } from '@/core/requests';
import type { School } from './school/school';

export type Person = 'parent' | 'pupil' | 'teacher';

/** The owner of a session. An anonymous device session has none of these fields. */
export interface Session {
  person?: Person;
  /** The person's uid on the academy platform. */
  id?: number;
  /** The classroom server that issued the session. */
  server?: string;
}

/** A request from the app, as a route's handler sees it. */
export interface Call {
  params: Record<string, any>;
  ssk: string;
  /** The caller's role. `asker` is the caller's uid on the route's platform, or 0 if not signed in. */
  person?: Person;
  asker: number;
  /** The name of the server that the request was sent to. */
  server: string;
  /** This server's origin, for URLs in replies. */
  origin: string;
  school: School;
  /** Sends an event over the push channel to one account. */
  tell: (uid: number, event: string, message: unknown) => void;
}

/** A route's reply: the envelope, with `data` in the shape that the app reads. A missing status means success. */
export interface Reply<Data extends Shape = Shape> {
  status?: number;
  msg?: string;
  data?: Wire<Data>;
  ssk?: string;
  [field: string]: unknown;
}

export interface Route {
  /** The allowed callers: the given roles, "nobody" (no session needed), "anybody" (any session) or "account" (any signed-in user). */
  for: Person | Person[] | 'nobody' | 'anybody' | 'account';
  /** Set for routes that use classroom uids. The default is the academy's. */
  on?: 'classroom';
  answer: (call: Call) => Reply | Promise<Reply>;
}

/** Routes by full name: prefix, controller and action. "parents|selvo/user/signout" registers the route under both prefixes. */
export type Routes = Record<string, Route>;
