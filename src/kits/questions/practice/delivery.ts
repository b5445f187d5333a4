import { RequestFailure } from '@/core/requests';
import { watchSignOut } from '@/core/session';
import { wait } from '@/core/wait';

/** Delays before each retry, in milliseconds. The last one repeats. */
const pauses = [1000, 3000, 8000, 15_000];

const networkReturns = () =>
  new Promise((resolve) => {
    window.addEventListener('online', resolve, { once: true });
  });

/**
 * Calls `send` and retries it for as long as the network fails. Gives up if the platform rejects the
 * request or the server keeps returning an HTTP error.
 */
export async function retryUntilSent<T>(send: () => Promise<T>): Promise<T> {
  const stillSignedIn = watchSignOut();
  for (let tries = 0; ; tries++) {
    try {
      return await send();
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
      if (error.httpStatus && tries >= pauses.length) throw error;
      await Promise.race([wait(pauses[tries] ?? pauses.at(-1)!), networkReturns()]);
      await stillSignedIn();
    }
  }
}
