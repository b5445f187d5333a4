import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import type { ID } from './requests/shape';
import { RequestFailure } from './requests/types';
import { currentAccountID, lokiService } from './storage';

/**
 * Tells `sendWithRepeatWarning` to remember a send, even across a page reload. While its outcome is
 * unknown, the next send with the same `name` asks the user first.
 */
export interface Trace {
  /** The kind of action, such as "withdrawal". */
  name: string;
  /**
   * Id of the order being paid. Set it if the platform learns of the success later than the phone does.
   * The send then counts as confirmed only when `isListed(id)` returns true.
   */
  id?: ID;
  isListed?: (id: ID) => Promise<boolean>;
}

/** Record of the last send. `isDone` means that it succeeded on the phone, but the platform may not know yet. */
interface Sent {
  at: number;
  id?: ID;
  isDone?: boolean;
}

const day = 86_400_000;

/** Storage key of the account's sends. Not read with `getUserKey`, which caches values and so would miss another browser tab's sends. */
const place = () => `sentLately ${currentAccountID()}`;

/** Returns the recorded sends of the last 24 hours, by name. Older records are ignored, and deleted on the next write. */
const lately = () =>
  Object.fromEntries(
    Object.entries(lokiService.getKey<Record<string, Sent | undefined>>(place(), {})).filter(
      ([, sent]) => sent && Date.now() - sent.at <= day,
    ),
  );
const keep = (name: string, sent?: Sent) => lokiService.setKey(place(), { ...lately(), [name]: sent });

/** Deletes the record of the last send, so that `sendWithRepeatWarning` doesn't ask about it. Call this if another dialog has already asked the user. */
export const forgetSent = ({ name }: Trace) => keep(name);

interface Question {
  title: string;
  body: string;
}

/** Returns the confirmation dialog to show before sending again, or undefined if the last send needs none. */
async function questionFor({ name, isListed }: Trace, text: string): Promise<Question | undefined> {
  const last = lately()[name];
  if (!last) return undefined;
  const listing =
    isListed && last.id !== undefined
      ? await isListed(last.id).then(
          (is) => (is ? 'listed' : 'missing'),
          () => 'unknown',
        )
      : 'missing';
  const paid = (title: string, state: string) => ({ title, body: `${state}。确定要再次付款吗？` });
  // The platform has received the last payment. If the user never saw it succeed
  // (after a reload, say), still ask, or they might pay twice.
  if (listing === 'listed') return last.isDone ? undefined : paid('上次已经付款', '平台已经收到上次的付款');
  if (!last.isDone) return { title: '上次的结果未知', body: text };
  return paid(
    '刚刚已经付款',
    listing === 'missing' ? '平台还没有收到上次的付款，收到后会自动开通' : '暂时无法确认是否已经开通',
  );
}

/**
 * Asks whether to send again, and resolves with true if the user confirms. The button
 * "知道了" calls `lookThere`, which shows the last send's result.
 */
const goesOn = (question: Question, lookThere: () => unknown) =>
  new Promise<boolean>((resolve) => {
    const stop = () => resolve(false);
    const look = async () => {
      await lookThere();
      stop();
    };
    usePrompt().open({
      ...question,
      onDismissed: stop,
      buttons: [
        { text: '仍要继续', action: () => resolve(true) },
        { text: '知道了', isMain: true, action: () => void look() },
      ],
    });
  });

/**
 * Sends a request that must not be repeated, such as a withdrawal.
 * If the reply is lost, the request may still have succeeded. This function then:
 * - calls `lookThere` to open the screen where the user can check, unless the user has navigated away
 * - shows `text` in a dialog
 * - rejects with a silent failure.
 * With a `trace`, the next send of the same kind then asks for confirmation first.
 */
export async function sendWithRepeatWarning<Result>(
  send: () => Promise<Result>,
  text: string,
  lookThere: () => unknown,
  trace?: Trace & { isCancelled?: (result: Result) => boolean },
): Promise<Result> {
  const navigation = useNavigation();
  const start = navigation.current;
  if (trace) {
    const question = await questionFor(trace, text);
    // If the user left the screen during the check, neither ask nor send.
    if (navigation.current !== start || (question && !(await goesOn(question, lookThere))))
      throw new RequestFailure('silent');
  }

  const account = currentAccountID();
  const before = trace && lately()[trace.name];
  const sent: Sent = { at: Date.now(), id: trace?.id };
  /** Records the outcome, unless another browser tab has sent the same since. */
  const settle = (outcome?: Sent) => {
    const isLatest = trace && currentAccountID() === account && (lately()[trace.name]?.at ?? 0) <= sent.at;
    if (isLatest) keep(trace.name, outcome);
  };
  settle(sent);
  // Failure kinds that leave the outcome unknown. If the device is offline, a
  // `transport` failure is not among them, because nothing was sent.
  const unsure = navigator.onLine ? ['transport', 'unknown'] : ['unknown'];
  try {
    const result = await send();
    // If the user cancelled, restore the previous record. Keep the record of a
    // successful payment, because the platform may not know of it yet.
    if (trace?.isCancelled?.(result)) settle(before);
    else if (sent.id !== undefined) settle({ ...sent, isDone: true });
    else settle(undefined);
    return result;
  } catch (error) {
    if (!(error instanceof RequestFailure) || !unsure.includes(error.kind)) {
      settle(before);
      throw error;
    }
    // Record it as the latest send, because another browser tab may delete an earlier record after a success of its own.
    sent.at = Date.now();
    settle(sent);
    if (navigation.current === start) await lookThere();
    void usePrompt().alert({ title: '结果未知', body: text, ok: '知道了', blockBack: true });
    throw new RequestFailure('silent');
  }
}
