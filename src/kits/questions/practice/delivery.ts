import { RequestFailure } from '@/core/requests';
import { currentAccount } from '@/core/storage';
import { wait } from '@/core/wait';

/** Before each further attempt; the last one for all that follow. */
const pauses = [1000, 3000, 8000, 15_000];

const networkReturns = () => new Promise((resolve) => {
  window.addEventListener('online', resolve, { once: true });
});

/** Sends again for as long as the network fails. A platform's refusal is final, as are a sign-out and a server's error that stays. */
export async function persist<T>(send: () => Promise<T>): Promise<T> {
  const account = currentAccount();
  for (let tries = 0; ; tries++) {
    try {
      return await send();
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
      if (error.httpStatus && tries >= pauses.length) throw error;
      await Promise.race([wait(pauses[tries] ?? pauses.at(-1)!), networkReturns()]);
      if (currentAccount() !== account) throw error;
    }
  }
}

/** Runs one work after the other; `settled` resolves when nothing is left. */
export function createQueue() {
  let tail: Promise<unknown> = Promise.resolve();
  return {
    add<T>(work: () => Promise<T>): Promise<T> {
      const done = tail.then(work);
      tail = done.catch(() => {});
      return done;
    },
    async settled() {
      for (let seen; seen !== tail;) await (seen = tail);
    },
  };
}
