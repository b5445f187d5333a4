import { RequestFailure, sameId, type ID } from './requests';

/** What was tried to send, and what the list held before. Kept beside what is written, it outlasts a closed app. */
export interface Unanswered {
  content?: string;
  before?: ID[];
}

/**
 * For what goes out to people and is listed then. When the answer is lost, the list tells
 * whether it went out, also at the next try: nobody gets it twice, and nothing counts as
 * sent because something alike was there before.
 */
export async function sendListed(attempt: Unanswered, content: unknown, { send, latest }: {
  send: () => Promise<unknown>;
  latest: () => Promise<{ id: ID; isAlike: boolean }[]>;
}) {
  const written = JSON.stringify(content);
  const hasArrived = async () => {
    const { before } = attempt;
    return before !== undefined && (await latest()).some(({ id, isAlike }) => isAlike && !before.some((one) => sameId(one, id)));
  };
  const isLost = (error: unknown) => error instanceof RequestFailure && error.kind === 'transport';
  const forget = () => Object.assign(attempt, { content: undefined, before: undefined });

  if (attempt.content !== written) {
    const before = await latest().then((list) => list.map(({ id }) => id), (error) => {
      // Nothing goes out that could not be looked for afterwards.
      if (isLost(error)) throw error;
    });
    Object.assign(attempt, { content: written, before });
  } else if (await hasArrived()) {
    return void forget();
  }
  try {
    await send();
  } catch (error) {
    if (!isLost(error)) forget();
    if (!isLost(error) || !await hasArrived().catch(() => false)) throw error;
  }
  forget();
}
