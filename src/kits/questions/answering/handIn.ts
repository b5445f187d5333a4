import { RequestFailure } from '@/core/requests';
import { wait, withTimeout } from '@/core/wait';

const pause = 2000;
const polls = 30;
/**
 * Limit on the total polling time, in milliseconds. Limiting the number of polls
 * isn't enough, because each `isStored` request may be slow.
 */
const longestWait = 90_000;

/**
 * Hands in a paper by calling `post`, whose result is the receipt. If `isStored` is
 * given, then polls it until the platform has stored the paper.
 * Resolves with the receipt, or with undefined if polling timed out.
 * A failed `post` is retried once, unless the failure is `'silent'` (e.g. the user cancelled).
 */
export async function handIn<Receipt>(post: () => Promise<Receipt>, isStored?: (receipt: Receipt) => Promise<boolean>) {
  const receipt = await post().catch(async (error) => {
    if (error instanceof RequestFailure && error.kind === 'silent') throw error;
    await wait(pause);
    return post();
  });
  if (!isStored) return receipt;
  const end = Date.now() + longestWait;
  for (let poll = 0; poll < polls && Date.now() < end; poll++) {
    await wait(pause);
    if (await withTimeout(10_000, isStored(receipt)).catch(() => false)) return receipt;
  }
  return undefined;
}
