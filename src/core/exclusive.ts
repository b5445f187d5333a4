import { RequestFailure } from './requests/types';
import { serviceManager } from './storage/serviceManager';

/**
 * An action that must not run twice at a time, such as a payment: until it has ended,
 * a further call is refused, from whatever screen it comes. One that a lost session has
 * cut off never ends: it stands in nobody's way after the next sign-in.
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
    const own = running = Symbol('run');
    try {
      return await action(...args);
    } finally {
      if (running === own) running = undefined;
    }
  };
}
