import type { Shape, Wire } from '@/core/requests';
import type { School } from './school/school';

/** Who a session belongs to. */
export interface Session {
  kind: 'device' | 'parent' | 'child' | 'classroom';
  uid?: number;
  /** The classroom server that gave it. */
  server?: string;
}

/** One call of the app, as a route sees it. */
export interface Call {
  params: Record<string, any>;
  ssk: string;
  session?: Session;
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
  /** Whose session it takes; "nobody" asks for none. */
  for: Session['kind'] | 'nobody' | 'anybody';
  answer: (call: Call) => Reply | Promise<Reply>;
}

/** Routes by their whole name: prefix word, controller and action. */
export type Routes = Record<string, Route>;
