import type { Draft, DraftStore } from './useAnswers';

/** The state of a paper at the moment when its answer sheet is opened. */
export interface ResumedSheet {
  /** The draft that an earlier visit left on this device. */
  draft?: Draft;
  /** True if the platform already has a hand-in of this paper, or if the check for one gave no result. */
  wasHandedIn: boolean;
  /**
   * Set if the paper is already handed in and must not be answered again:
   * - `'here'`: this device handed it in, but the app was closed before the reply arrived.
   * - `'elsewhere'`: another device handed it in.
   */
  isOver?: 'here' | 'elsewhere';
}

/**
 * Prepares to open an answer sheet: reads its draft and checks whether the paper is already handed in.
 * - `ask` makes that check and resolves with true, false or undefined (unknown). Its
 *   `wasSent` argument is true if this device had started a hand-in.
 * - `isNew` is true if the user opened the paper as unfinished, rather than to redo it.
 */
export async function resumeSheet(
  store: DraftStore,
  ask: (wasSent: boolean) => Promise<boolean | undefined>,
  { isNew = false } = {},
): Promise<ResumedSheet> {
  const draft = await store.read();
  // If the check fails, open the answer sheet anyway, unless this device had started a hand-in. A new paper then counts as
  // not handed in, so that the check is repeated before the first save.
  const isHandedIn = await (draft?.isHandingIn ? ask(true) : ask(false).catch(() => (isNew ? false : undefined)));
  const wasHandedIn = isHandedIn ?? true;
  if (isHandedIn && draft?.isHandingIn) {
    await store.remove();
    return { wasHandedIn, isOver: 'here' };
  }
  return { draft, wasHandedIn, isOver: isHandedIn && isNew ? 'elsewhere' : undefined };
}
