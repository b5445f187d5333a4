import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import type { ID } from './requests/shape';
import { RequestFailure } from './requests/types';
import { currentAccount, lokiService } from './storage';

/** Names what is sent, so that the next one asks first while nobody knows how this one ended, also after the page was loaded anew. */
export interface Trace {
  /** Such as "withdrawal". */
  name: string;
  /** Of what the platform learns later than the phone, such as the payment of an order: it is settled once it is listed. */
  id?: ID;
  isListed?: (id: ID) => Promise<boolean>;
}

/** What was sent last. `isDone` where only the platform has yet to learn of it. */
interface Sent {
  at: number;
  id?: ID;
  isDone?: boolean;
}

const place = 'sentLately';
const day = 86_400_000;

/** What is older is asked about no more, and goes with the next change. */
const lately = () => Object.fromEntries(Object.entries(lokiService.getUserKey<Record<string, Sent | undefined>>(place, {}))
  .filter(([, sent]) => sent && Date.now() - sent.at <= day));
const keep = (name: string, sent?: Sent) => lokiService.setUserKey(place, { ...lately(), [name]: sent });

/** For who was asked in another way. */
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
 * For what must not be done twice, such as a withdrawal. When its answer is lost it may
 * have been done all the same: `lookThere` leads to where that can be seen, unless the
 * user is elsewhere by then, and `text` says so. Nothing is left to tell afterwards.
 * With a `trace` the next one asks, too.
 */
export async function sendOnce<Result>(
  send: () => Promise<Result>, text: string, lookThere: () => unknown, trace?: Trace & { isCancelled?: (result: Result) => boolean },
): Promise<Result> {
  const navigation = useNavigation();
  const start = navigation.current;
  if (trace) {
    const question = await questionFor(trace, text);
    // Whoever has left meanwhile wants neither the question nor the payment.
    if (navigation.current !== start || (question && !await goesOn(question, lookThere))) throw new RequestFailure('silent');
  }

  const account = currentAccount();
  const before = trace && lately()[trace.name];
  const sent: Sent = { at: Date.now(), id: trace?.id };
  const settle = (outcome?: Sent) => trace && currentAccount() === account && keep(trace.name, outcome);
  settle(sent);
  // Without a network a request never left; a payment goes its own way.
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
