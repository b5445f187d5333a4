import { shallowReactive } from 'vue';

/**
 * Does a part of the sending whose result is remembered: after a failure or a new start
 * of the app it is not done again. With `once`, a step whose end nobody knows (the network
 * went, the app was closed) is repeated at the user's word only.
 */
export type Step = <T>(name: string, action: () => Promise<T>, options?: { once?: boolean }) => Promise<T>;

/** Sends a payload; rejects with a `RequestFailure`. */
export type Sender<Payload, Result> = (payload: Payload, step: Step) => Promise<Result>;

export const senders = shallowReactive(new Map<string, Sender<unknown, unknown>>());

/** Tells the outbox who sends entries of a name. Do so when the app starts: some may be waiting. */
export function registerSender<Payload, Result>(name: string, send: Sender<Payload, Result>) {
  senders.set(name, send as Sender<unknown, Result>);
}
