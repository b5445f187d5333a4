import { usePrompt } from './prompt';
import { RequestFailure, sameId, type ID } from './requests';
import { sendOnce } from './sendOnce';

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
 * sent because something alike was there before. Who has changed it since is asked whether
 * a second one is to go out.
 */
export async function sendListed<Content>(attempt: Unanswered, content: Content, { send, latest, question }: {
  send: (sentAt: number) => Promise<unknown>;
  /** The list that tells of this content, which may be that of an earlier try. */
  latest: (sent: Content, sentAt: number) => Promise<Listed[]>;
  /** Says that this has gone out, and asks for a second one. */
  question: (sent: Content) => string;
}) {
  const written = JSON.stringify(content);
  const sent = () => JSON.parse(attempt.content!) as Content;
  const hasArrived = async () => {
    const { before = [], sentAt = 0 } = attempt;
    const added = (await latest(sent(), sentAt)).filter(({ id }) => !before.some((one) => sameId(one, id)));
    for (const { isAlike } of added) if (await isAlike()) return true;
    return false;
  };
  const isLost = (error: unknown) => error instanceof RequestFailure && error.kind === 'transport';
  const forget = () => Object.assign(attempt, { content: undefined, before: undefined, sentAt: undefined });

  if (attempt.content && await hasArrived()) {
    if (attempt.content === written) return void forget();
    if (!await usePrompt().confirm({ body: question(sent()), ok: '仍要继续' })) throw new RequestFailure('silent');
    forget();
  }
  if (attempt.content !== written) {
    const before = await latest(content, 0).then((list) => list.map(({ id }) => id), (error) => {
      // Nothing goes out that could not be looked for afterwards, unless this list is closed to the user.
      if (isLost(error)) throw error;
    });
    if (!before) return void await sendOnce(() => send(Date.now()), '网络中断，内容可能已经提交，请先确认，以免重复提交', () => {});
    Object.assign(attempt, { content: written, before });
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
