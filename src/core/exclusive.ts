import { effectScope, shallowReactive, watch } from 'vue';
import { RequestFailure } from './requests/types';
import { serviceManager } from './storage/serviceManager';

export const busyText = '正在处理，请稍候';

const running = shallowReactive(new Map<unknown, symbol>());
// Sign-out allows actions again, because an action whose session has expired never settles.
serviceManager.addService({ clearCache: () => running.clear() });

/** True while `runExclusively` runs an action with this key. Reactive, so that a form can show it. */
export const isRunning = (key: unknown) => running.has(key);

/**
 * Resolves once no action with this key runs any more. Use it instead of the action's promise,
 * which stays pending if the session is lost.
 */
export async function whenFree(key: unknown) {
  if (!isRunning(key)) return;
  // Watch in a scope of its own, because the component that waits may be closed meanwhile.
  await new Promise((resolve) => effectScope(true).run(() => watch(() => isRunning(key), resolve, { once: true })));
}

/** Runs an action that must not run twice at the same time. While it runs, further calls with the same `key` are rejected. */
export async function runExclusively<Result>(key: unknown, action: () => Promise<Result>) {
  if (isRunning(key)) throw new RequestFailure('reply', { msg: busyText });
  const own = Symbol('run');
  running.set(key, own);
  try {
    return await action();
  } finally {
    if (running.get(key) === own) running.delete(key);
  }
}

/** Wraps an action that must not run twice at the same time, such as a payment. While it runs, further calls are rejected. */
export const exclusive =
  <Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) =>
  (...args: Args) =>
    runExclusively(action, () => action(...args));
