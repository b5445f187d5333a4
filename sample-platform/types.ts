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
  /** The caller's role. Absent if the caller is not signed in. */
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
  /**
   * Who may call the route:
   * - one or more roles
   * - "account": any signed-in user
   * - "anybody": any session, even an anonymous one
   * - "nobody": no session is needed
   */
  for: Person | Person[] | 'nobody' | 'anybody' | 'account';
  /** Set if the route belongs to the classroom platform and uses its uids. By default a route belongs to the academy. */
  on?: 'classroom';
  answer: (call: Call) => Reply | Promise<Reply>;
}

/** Routes by full name: prefix, controller and action. "parents|selvo/user/signout" registers the route under both prefixes. */
export type Routes = Record<string, Route>;
