/**
 * Runs one step of a send, such as an upload, and stores its result, so that a
 * completed step isn't repeated after a failure or a restart.
 * With `once`, a step whose outcome is unknown (reply lost, app closed) is not retried automatically.
 */
export type Step = <T>(name: string, action: () => Promise<T>, options?: { once?: boolean }) => Promise<T>;

/** Sends a payload; rejects with a `RequestFailure`. */
export type Sender<Payload, Result> = (payload: Payload, step: Step) => Promise<Result>;

export const senders = new Map<string, Sender<unknown, unknown>>();

/** Registers the sender for entries with this name. Call it when the app starts, because entries may already be waiting. */
export function registerSender<Payload, Result>(name: string, send: Sender<Payload, Result>) {
  senders.set(name, send as Sender<unknown, Result>);
}
