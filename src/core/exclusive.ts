import { RequestFailure } from './requests/types';

/**
 * An action that must not run twice at a time, such as a payment: until it has ended,
 * a further call is refused, from whatever screen it comes.
 */
export function exclusive<Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) {
  let isRunning = false;
  return async (...args: Args) => {
    if (isRunning) throw new RequestFailure('reply', { msg: '正在处理，请稍候' });
    isRunning = true;
    try {
      return await action(...args);
    } finally {
      isRunning = false;
    }
  };
}
