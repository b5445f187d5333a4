import { usePrompt } from './prompt';
import { RequestFailure, sameId, type ID } from './requests';
import { sendWithRepeatWarning } from './sendWithRepeatWarning';

/**
 * Record of a send whose arrival is not confirmed. `content` is what was sent, as
 * JSON. `before` holds the ids that the list had before the send.
 * `useDraft` stores this record with the draft, so that it survives a restart.
 */
export interface UnconfirmedSend {
  content?: string;
  before?: ID[];
  /** Time of the last try, by the device's clock. */
  sentAt?: number;
}

interface Listed {
  id: ID;
  /** Returns true if this entry matches the sent content. Called only for entries that are new since the send. */
  isAlike: () => boolean | Promise<boolean>;
}

/**
 * Sends content that afterwards appears in a list, such as a notice, without creating duplicates.
 * If the reply is lost, looks for a new matching entry in the list, both at once and before the next try.
 * If the earlier try did arrive and the user has edited the content since, asks before sending the edited version too.
 */
export async function sendOnceCheckingList<Content>(
  attempt: UnconfirmedSend,
  content: Content,
  {
    send,
    latest,
    question,
  }: {
    send: (sentAt: number) => Promise<unknown>;
    /** Loads the list in which `sent` would appear. `sent` may be the content of an earlier try. */
    latest: (sent: Content, sentAt: number) => Promise<Listed[]>;
    /** Returns the dialog text, which says that `sent` has already arrived and asks whether to send another. */
    question: (sent: Content) => string;
  },
) {
  const written = JSON.stringify(content);
  const sent = () => JSON.parse(attempt.content!) as Content;
  const hasArrived = async () => {
    const { before = [], sentAt = 0 } = attempt;
    const added = (await latest(sent(), sentAt)).filter(({ id }) => !before.some((one) => sameId(one, id)));
    for (const { isAlike } of added) if (await isAlike()) return true;
    return false;
  };
  // A request with a very long URL and no reply fails as rejected, but without a status. It may have arrived, too.
  const isLost = (error: unknown) =>
    error instanceof RequestFailure &&
    (error.kind === 'transport' || (error.kind === 'reply' && error.status === undefined));
  const forget = () => Object.assign(attempt, { content: undefined, before: undefined, sentAt: undefined });

  if (attempt.content && (await hasArrived())) {
    if (attempt.content === written) return void forget();
    if (!(await usePrompt().confirm({ body: question(sent()), ok: '仍要继续' }))) throw new RequestFailure('silent');
    forget();
  }
  if (attempt.content !== written) {
    const before = await latest(content, 0).then(
      (list) => list.map(({ id }) => id),
      (error) => {
        // If the list can't be loaded because of the network, don't send, because we couldn't check the arrival later.
        // After any other error, such as a missing permission, fall back to `sendWithRepeatWarning`.
        if (isLost(error)) throw error;
      },
    );
    if (!before)
      return void (await sendWithRepeatWarning(
        () => send(Date.now()),
        '网络中断，内容可能已经提交，请先确认，以免重复提交',
        () => {},
      ));
    Object.assign(attempt, { content: written, before });
  }
  const now = (attempt.sentAt = Date.now());
  try {
    await send(now);
  } catch (error) {
    if (!isLost(error)) forget();
    if (!isLost(error) || !(await hasArrived().catch(() => false))) throw error;
  }
  forget();
}
