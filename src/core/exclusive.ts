import { RequestFailure } from './requests/types';
import { serviceManager } from './storage/serviceManager';

/**
 * Wraps an action that must not run twice at the same time, such as a payment. While it runs, further calls are rejected.
 * Sign-out allows calls again, because an action whose session has expired never settles.
 */
export function exclusive<Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) {
  let running: symbol | undefined;
  serviceManager.addService({
    clearCache() {
      running = undefined;
    },
  });
  return async (...args: Args) => {
    if (running) throw new RequestFailure('reply', { msg: '正在处理，请稍候' });
    const own = (running = Symbol('run'));
    try {
      return await action(...args);
    } finally {
      if (running === own) running = undefined;
    }
  };
}
