import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import type { ID } from './requests/shape';
import { RequestFailure } from './requests/types';
import { currentAccount, lokiService } from './storage';

/** Identifies a send, so that the next one with the same name asks first while this one's outcome is unknown. Survives a page reload. */
export interface Trace {
  /** The kind of action, such as "withdrawal". */
  name: string;
  /**
   * Set this if the platform learns the outcome later than the phone, as with an
   * order's payment. The send is settled once `isListed(id)` is true.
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

const place = 'sentLately';
const day = 86_400_000;

/** Returns the sends of the last 24 hours. Older ones no longer cause a dialog, and are deleted on the next write. */
const lately = () => Object.fromEntries(Object.entries(lokiService.getUserKey<Record<string, Sent | undefined>>(place, {}))
  .filter(([, sent]) => sent && Date.now() - sent.at <= day));
const keep = (name: string, sent?: Sent) => lokiService.setUserKey(place, { ...lately(), [name]: sent });

/** Clears a trace, so that `sendOnce` doesn't ask again. Call this when another dialog has already asked the user. */
export const forgetSent = ({ name }: Trace) => keep(name);

interface Question {
  title: string;
  body: string;
}

/** Returns what to ask before sending again, or undefined if the last request is settled. */
async function questionFor({ name, isListed }: Trace, text: string): Promise<Question | undefined> {
  const last = lately()[name];
  if (!last) return undefined;
  const listing = isListed && last.id !== undefined ? await isListed(last.id).then((is) => (is ? 'listed' : 'missing'), () => 'unknown') : 'missing';
  const paid = (title: string, state: string) => ({ title, body: `${state}。确定要再次付款吗？` });
  // If the user never saw the payment succeed, ask even though it is listed, because a reload would otherwise pay twice.
  if (listing === 'listed') return last.isDone ? undefined : paid('上次已经付款', '平台已经收到上次的付款');
  if (!last.isDone) return { title: '上次的结果未知', body: text };
  return paid('刚刚已经付款', listing === 'missing' ? '平台还没有收到上次的付款，收到后会自动开通' : '暂时无法确认是否已经开通');
}

/** Asks whether to send again. "知道了" leads to where the last outcome can be seen; closing the dialog only stops. */
const goesOn = (question: Question, lookThere: () => unknown) => new Promise<boolean>((resolve) => {
  const stop = () => resolve(false);
  const look = async () => {
    await lookThere();
    stop();
  };
  usePrompt().open({
    ...question,
    dismissed: stop,
    buttons: [{ text: '仍要继续', action: () => resolve(true) }, { text: '知道了', isMain: true, action: () => void look() }],
  });
});

/**
 * Sends a request that must not be repeated, such as a withdrawal. If the reply is lost, it may have succeeded
 * anyway: calls `lookThere` to open the screen where the user can check (unless the user has left), shows `text`
 * in a dialog and rejects silently. With a `trace`, the next send also asks first.
 */
export async function sendOnce<Result>(
  send: () => Promise<Result>, text: string, lookThere: () => unknown, trace?: Trace & { isCancelled?: (result: Result) => boolean },
): Promise<Result> {
  const navigation = useNavigation();
  const start = navigation.current;
  if (trace) {
    const question = await questionFor(trace, text);
    // If the user left the screen during the check, neither ask nor send.
    if (navigation.current !== start || (question && !await goesOn(question, lookThere))) throw new RequestFailure('silent');
  }

  const account = currentAccount();
  const before = trace && lately()[trace.name];
  const sent: Sent = { at: Date.now(), id: trace?.id };
  const settle = (outcome?: Sent) => trace && currentAccount() === account && keep(trace.name, outcome);
  settle(sent);
  // If the device is offline, a transport failure means that nothing was sent. A
  // payment in another app may have gone through regardless.
  const unsure = navigator.onLine ? ['transport', 'unknown'] : ['unknown'];
  try {
    const result = await send();
    // A cancelled try leaves the earlier outcome as it was. A payment is kept until the platform lists it.
    if (trace?.isCancelled?.(result)) settle(before);
    else if (sent.id !== undefined) settle({ ...sent, isDone: true });
    else settle(undefined);
    return result;
  } catch (error) {
    if (!(error instanceof RequestFailure) || !unsure.includes(error.kind)) {
      settle(before);
      throw error;
    }
    if (navigation.current === start) await lookThere();
    void usePrompt().alert({ title: '结果未知', body: text, ok: '知道了', blockBack: true });
    throw new RequestFailure('silent');
  }
}
