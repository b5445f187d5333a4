import { RequestFailure } from '@/core/requests';
import { wait, within } from '@/core/wait';

const pause = 2000;
const polls = 30;
/** Limits the total polling time in milliseconds, because each `isStored` request may be slow too. */
const longestWait = 90_000;

/**
 * Hands in a paper: posts it, retries once on failure, then polls `isStored` (if given) until the platform has
 * stored it. Resolves with the receipt, or with undefined if storing could not be confirmed. Rejects if the
 * retry fails too; a `'silent'` failure (e.g. the user cancelled) is not retried.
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
    if (await within(10_000, isStored(receipt)).catch(() => false)) return receipt;
  }
  return undefined;
}
