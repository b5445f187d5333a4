import { effectScope, shallowReactive, watch } from 'vue';
import { RequestFailure } from './requests/types';
import { serviceManager } from './storage/serviceManager';

export const busyText = '正在处理，请稍候';

const running = shallowReactive(new Map<unknown, { hasSucceeded: boolean }>());
// Sign-out allows actions again, because an action whose session has expired never settles.
serviceManager.addService({ clearCache: () => running.clear() });

/** True while `runExclusively` runs an action with this key. Reactive, so that a form can show it. */
export const isRunning = (key: unknown) => running.has(key);

/**
 * Resolves once no action with this key runs any more, with true if one was running and has succeeded.
 * Use it instead of the action's promise, which stays pending if the session is lost.
 */
export async function whenFree(key: unknown) {
  const run = running.get(key);
  if (!run) return false;
  // Watch in a scope of its own, because the component that waits may be closed meanwhile.
  await new Promise((resolve) => effectScope(true).run(() => watch(() => isRunning(key), resolve, { once: true })));
  return run.hasSucceeded;
}

/**
 * Runs an action that must not run twice at the same time. While it runs, further calls with the same `key` are rejected.
 * The action has succeeded unless it fails or resolves with false.
 */
export async function runExclusively<Result>(key: unknown, action: () => Promise<Result>) {
  if (isRunning(key)) throw new RequestFailure('reply', { msg: busyText });
  const run = { hasSucceeded: false };
  running.set(key, run);
  try {
    const result = await action();
    run.hasSucceeded = result !== false;
    return result;
  } finally {
    if (running.get(key) === run) running.delete(key);
  }
}

/** If a form was left during a send and opened again, closes it once that send has succeeded, because the user could send the same twice. */
export const closeOnceSent = (key: unknown, close: () => unknown) =>
  void whenFree(key).then((isSent) => isSent && close());

/** Wraps an action that must not run twice at the same time, such as a payment. While it runs, further calls are rejected. */
export const exclusive =
  <Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) =>
  (...args: Args) =>
    runExclusively(action, () => action(...args));
