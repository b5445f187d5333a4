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
 * Takes up a sheet again. `ask` tells whether the paper has been handed in, or nothing
 * where nobody can tell; `wasSent`: from here, at least. `isNew`: whoever opened it believed that it was still to be done.
 */
export async function takeUp(store: DraftStore, ask: (wasSent: boolean) => Promise<boolean | undefined>, { isNew = false } = {}): Promise<TakenUp> {
  const draft = await store.read();
  // Only a paper that was being handed in has to know.
  const isHandedIn = await (draft?.isHandingIn ? ask(true) : ask(false).catch(() => undefined));
  const wasHandedIn = isHandedIn ?? true;
  if (isHandedIn && draft?.isHandingIn) {
    await store.remove();
    return { wasHandedIn, isOver: 'here' };
  }
  return { draft, wasHandedIn, isOver: isHandedIn && isNew ? 'elsewhere' : undefined };
}
