import { RequestFailure, sameId, type ID } from './requests';

/** What was tried to send, and what the list held before. Kept beside what is written, it outlasts a closed app. */
export interface Unanswered {
  content?: string;
  before?: ID[];
  /** When it last went out, by the device's clock. */
  sentAt?: number;
}

interface Listed {
  id: ID;
  /** Whether it says what was sent. Asked only of what was not there before. */
  isAlike: () => boolean | Promise<boolean>;
}

/**
 * For what goes out to people and is listed then. When the answer is lost, the list tells
 * whether it went out, also at the next try: nobody gets it twice, and nothing counts as
 * sent because something alike was there before.
 */
export async function sendListed(attempt: Unanswered, content: unknown, { send, latest }: {
  send: (sentAt: number) => Promise<unknown>;
  latest: (sentAt?: number) => Promise<Listed[]>;
}) {
  const written = JSON.stringify(content);
  const hasArrived = async () => {
    const { before, sentAt } = attempt;
    if (!before) return false;
    const added = (await latest(sentAt)).filter(({ id }) => !before.some((one) => sameId(one, id)));
    for (const { isAlike } of added) if (await isAlike()) return true;
    return false;
  };
  const isLost = (error: unknown) => error instanceof RequestFailure && error.kind === 'transport';
  const forget = () => Object.assign(attempt, { content: undefined, before: undefined, sentAt: undefined });

  if (attempt.content !== written) {
    const before = await latest().then((list) => list.map(({ id }) => id), (error) => {
      // Nothing goes out that could not be looked for afterwards.
      if (isLost(error)) throw error;
    });
    Object.assign(attempt, { content: written, before });
  } else if (await hasArrived()) {
    return void forget();
  }
  const now = attempt.sentAt = Date.now();
  try {
    await send(now);
  } catch (error) {
    if (!isLost(error)) forget();
    if (!isLost(error) || !await hasArrived().catch(() => false)) throw error;
  }
  forget();
}
