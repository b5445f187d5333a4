import { watch } from 'vue';
import { useWayOn } from '@/core/navigation';
import { useProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { dataOf, RequestFailure, type ID, type RequestService } from '@/core/requests';
import { forgetSent, type Trace } from '@/core/sendOnce';
import { momentText } from '@/core/text/time';
import { courseFlags, membership } from '@/kits/pupil/courses';
import { isPaid } from '../orders/api';
import { goods, type GoodsName } from './products';

const [running, expired] = [1, 2];

/** Something that is sold, to a pupil. */
export interface Sought {
  /** The academy platform. */
  request: RequestService<'SV_HOST'>;
  goods: GoodsName;
  uid?: ID;
  /** Which textbook course it opens. */
  teachCourseID?: ID;
}

/** Of what was ordered for whom, by whatever order: the next one asks first while nobody knows how it ended. */
export const orderTrace = ({ goods: name, uid, teachCourseID }: Omit<Sought, 'request'>, payer?: string): Trace => ({
  name: ['order', name, uid, teachCourseID].join(),
  isListed: (id) => isPaid(id, payer),
});

/** A pupil's own session: whoever pays may be somebody else. */
const sessionOf = (uid?: ID) => (uid === undefined ? undefined : useProfile().pupil.find(uid)?.ssk);

const getService = async ({ request, goods: name, uid, teachCourseID }: Sought) =>
  dataOf(membership, await request.jsonp('user/getServiceStatus', { ssk: sessionOf(uid), serviceID: goods[name].serviceID, teachCourseID }));

/** A course that has run out can be bought again. */
export const hasExpired = async (sought: Sought) => (await getService(sought)).status === expired;

/** Whether a course is bought and has not run out. Its flag stays after its end, and not every app is told it. */
export async function isOpen(sought: Sought, flag?: number) {
  if (flag === 0) return false;
  const { status } = await getService(sought);
  return flag ? status !== expired : status === running;
}

/** Whether a course that is bought once is open; the user is then told. */
export async function isBoughtAlready(sought: Sought) {
  const { buyStat } = dataOf(courseFlags, await sought.request.jsonp('user/getUserCourseStat', { ssk: sessionOf(sought.uid) }));
  const isBought = await isOpen(sought, buyStat[sought.goods as keyof typeof buyStat]);
  if (isBought) void usePrompt().alert({ body: '该课程已购买，不需要重复购买！', ok: '知道了' });
  return isBought;
}

/**
 * For the set-up of an order: the other parent, or another phone, may pay while it is open.
 * The check goes before each payment, and leads away from what is no longer to be paid.
 * Services and textbook courses can be prolonged at any time, other courses are bought once.
 */
export function useUnpaidCheck(sought: () => Sought) {
  const { back } = useWayOn();
  const { confirm } = usePrompt();
  const isTextbook = () => sought().goods === 'syncCourse';
  const isProlonged = () => isTextbook() || sought().goods === 'membership';

  /** Absent for a textbook that is no course of the pupil's yet. */
  let atFirst: Promise<{ status: number; expire?: number } | undefined> | undefined;
  watch(() => sought().uid, (uid) => {
    if (uid === undefined || !isProlonged() || (isTextbook() && !sought().teachCourseID)) return;
    atFirst = getService(sought()).catch(() => undefined);
  }, { immediate: true });

  async function leave() {
    await back();
    throw new RequestFailure('silent');
  }

  return async () => {
    if (!isProlonged()) {
      if (await isBoughtAlready(sought())) await leave();
      return;
    }
    const before = await atFirst;
    if (!before) return;
    const now = await getService(sought());
    if (now.status !== running || (before.status === running && before.expire === now.expire)) return;
    const end = now.expire ? `，${momentText(now.expire, 'day')}到期` : '';
    if (!await confirm({ body: `刚刚已经开通${end}。确定要再次购买吗？`, ok: '再次购买' })) await leave();
    forgetSent(orderTrace(sought()));
  };
}
