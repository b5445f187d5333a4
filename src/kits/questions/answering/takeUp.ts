import type { Draft, DraftStore } from './useAnswers';

/** How a paper stands when somebody opens its sheet. */
export interface TakenUp {
  /** What an earlier visit left on this device. */
  draft?: Draft;
  /** It had been handed in before, and is done once more; also where nobody could tell. */
  wasHandedIn: boolean;
  /** Nothing is left to do: it was handed in from here, while the app was closed over it, or from elsewhere. */
  isOver?: 'here' | 'elsewhere';
}

/**
 * Takes up a sheet again. `asking` tells whether the platform has the paper, or nothing
 * where it cannot tell. `isNew`: whoever opened it believed that it was still to be done.
 */
export async function takeUp(store: DraftStore, asking: Promise<boolean | undefined>, { isNew = false } = {}): Promise<TakenUp> {
  const perhaps = asking.catch(() => undefined);
  const draft = await store.read();
  // Only a paper that was being handed in has to know.
  const isHandedIn = await (draft?.isHandingIn ? asking : perhaps);
  const wasHandedIn = isHandedIn ?? true;
  if (isHandedIn && draft?.isHandingIn) {
    await store.remove();
    return { wasHandedIn, isOver: 'here' };
  }
  return { draft, wasHandedIn, isOver: isHandedIn && isNew ? 'elsewhere' : undefined };
}
