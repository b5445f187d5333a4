import type { Draft, DraftStore } from './useAnswers';

/** The state of a paper at the moment its sheet is opened. */
export interface TakenUp {
  /** The draft that an earlier visit left on this device. */
  draft?: Draft;
  /** True if the paper was handed in before and is now being redone. Also true if that could not be determined. */
  wasHandedIn: boolean;
  /**
   * Set if the paper is already handed in and needs no answering: `'here'` if the app was closed
   * during this device's hand-in, `'elsewhere'` if another device handed it in.
   */
  isOver?: 'here' | 'elsewhere';
}

/**
 * Resumes a sheet: reads its draft and checks whether the paper is already handed in.
 * - `ask` resolves with true if the paper is handed in, or undefined if
 *   unknown. `wasSent` is true if this device started a hand-in.
 * - `isNew` is true if the paper was opened as one that is still to be done.
 */
export async function takeUp(store: DraftStore, ask: (wasSent: boolean) => Promise<boolean | undefined>, { isNew = false } = {}): Promise<TakenUp> {
  const draft = await store.read();
  // A failed check is an error only if a hand-in was in progress; otherwise the sheet opens anyway.
  const isHandedIn = await (draft?.isHandingIn ? ask(true) : ask(false).catch(() => undefined));
  const wasHandedIn = isHandedIn ?? true;
  if (isHandedIn && draft?.isHandingIn) {
    await store.remove();
    return { wasHandedIn, isOver: 'here' };
  }
  return { draft, wasHandedIn, isOver: isHandedIn && isNew ? 'elsewhere' : undefined };
}
