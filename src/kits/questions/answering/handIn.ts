import { RequestFailure } from '@/core/requests';
import { wait, within } from '@/core/wait';

const pause = 2000;
const polls = 30;
/** Answers to the question whether it is stored may be slow as well. */
const longestWait = 90_000;

/**
 * Hands a paper in: posts it, a second time where the first post fails, and then asks
 * until the platform has stored it. Resolves with the receipt, or with nothing where
 * that could not be confirmed. Fails as the second post did, or as the first where the
 * person did not want it. Some platforms need not be asked.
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
