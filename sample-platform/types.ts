import type { Shape, Wire } from '@/core/requests';
import type { School } from './school/school';

export type Person = 'parent' | 'pupil' | 'teacher';

/** Who a session belongs to; a device's names nobody. */
export interface Session {
  person?: Person;
  /** The person's uid on the academy platform. */
  id?: number;
  /** The classroom server that gave it. */
  server?: string;
}

/** One call of the app, as a route sees it. */
export interface Call {
  params: Record<string, any>;
  ssk: string;
  /** What has signed in, and its uid on the route's platform; 0 for nobody. */
  person?: Person;
  asker: number;
  /** Which of the platforms' servers was asked. */
  server: string;
  /** Where this process answers: for addresses in replies. */
  origin: string;
  school: School;
  /** Sends an event over the push channel to one account. */
  tell: (uid: number, event: string, message: unknown) => void;
}

/** What a route answers: an envelope, its data in the shape that the app reads. A missing status counts as success. */
export interface Reply<Data extends Shape = Shape> {
  status?: number;
  msg?: string;
  data?: Wire<Data>;
  ssk?: string;
  [field: string]: unknown;
}

export interface Route {
  /** Who may ask: "nobody" needs no session, "anybody" any, "account" one that somebody has signed in with. */
  for: Person | Person[] | 'nobody' | 'anybody' | 'account';
  /** Whose uids it deals in; the academy's, unless it says so. */
  on?: 'classroom';
  answer: (call: Call) => Reply | Promise<Reply>;
}

/** Routes by their whole name: prefix word, controller and action. "parents|selvo/user/signout" stands under both words. */
export type Routes = Record<string, Route>;
