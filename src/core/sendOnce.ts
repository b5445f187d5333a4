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

/** The last one, while it is unknown how it ended, or the platform has yet to learn of it. */
async function findUnsettled({ name, isListed }: Trace) {
  const last = lately()[name];
  return last?.isDone && await isListed?.(last.id!).catch(() => false) ? undefined : last;
}

/** Whether to go on; where not, the user is led to the last one, unless the question was only put away. */
const goesOn = ({ isDone }: Sent, text: string, lookThere: () => unknown) => new Promise<boolean>((resolve) => {
  const stop = () => resolve(false);
  const look = async () => {
    await lookThere();
    stop();
  };
  usePrompt().open({
    title: isDone ? '刚刚已经付款' : '上次的结果未知',
    body: isDone ? '平台还没有收到上次的付款，收到后会自动开通。确定要再次付款吗？' : text,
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
export async function sendOnce<Result>(send: () => Promise<Result>, text: string, lookThere: () => unknown, trace?: Trace): Promise<Result> {
  const navigation = useNavigation();
  const start = navigation.current;
  if (trace) {
    const last = await findUnsettled(trace);
    // Whoever has left meanwhile wants neither the question nor the payment.
    if (navigation.current !== start || (last && !await goesOn(last, text, lookThere))) throw new RequestFailure('silent');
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
    // Who has turned back in the payment app has not changed how an earlier payment ended.
    settle(result === false ? before : trace?.id === undefined ? undefined : { ...sent, isDone: true });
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
