import { watch } from 'vue';
import { useScreenNavigation } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { dataOf, RequestFailure, type ID, type RequestService } from '@/core/requests';
import { forgetSent, type Trace } from '@/core/sendWithRepeatWarning';
import { ServiceStatus } from '@/core/session';
import { momentText } from '@/core/text/time';
import { courseFlags, membership } from '@/kits/pupil/courses';
import { isPaid } from '../orders/api';
import { goods, type GoodsName } from './products';

/** Identifies the goods being bought and the pupil they are for. */
export interface Sought {
  /** Request service for the academy platform. */
  request: RequestService<'SV_HOST'>;
  goods: GoodsName;
  uid?: ID;
  /** Id of the textbook course to unlock. */
  teachCourseID?: ID;
}

/**
 * Returns the trace under which `sendWithRepeatWarning` remembers a payment whose result is unknown. The trace is per product and
 * pupil, not per order, so that a new order for the same thing asks for confirmation first.
 */
export const orderTrace = ({ goods: name, uid, teachCourseID }: Omit<Sought, 'request'>, payer?: string): Trace => ({
  name: ['order', name, uid, teachCourseID].join(),
  isListed: (id) => isPaid(id, payer),
});

/** Returns the pupil's own session. Course status must be requested with it, because the signed-in account may be a parent. */
const sessionOf = (uid?: ID) => (uid === undefined ? undefined : useAppProfile().pupil.find(uid)?.ssk);

const getService = async ({ request, goods: name, uid, teachCourseID }: Sought) =>
  dataOf(
    membership,
    await request.jsonp('user/getServiceStatus', {
      ssk: sessionOf(uid),
      serviceID: goods[name].serviceID,
      teachCourseID,
    }),
  );

/** True if the course has expired, and so can be bought again. */
export const hasExpired = async (sought: Sought) => (await getService(sought)).status === ServiceStatus.expired;

/**
 * True if a course is bought and hasn't expired. `flag` is the account's "bought" flag, if the app
 * has it. The flag alone isn't enough, because it stays set after expiry.
 */
export async function isOpen(sought: Sought, flag?: number) {
  if (flag === 0) return false;
  const { status } = await getService(sought);
  return flag ? status !== ServiceStatus.expired : status === ServiceStatus.active;
}

/** True if the course is already bought and hasn't expired; also shows a dialog that says so. For courses that can't be extended. */
export async function isBoughtAlready(sought: Sought) {
  const { buyStat } = dataOf(
    courseFlags,
    await sought.request.jsonp('user/getUserCourseStat', { ssk: sessionOf(sought.uid) }),
  );
  const isBought = await isOpen(sought, buyStat[sought.goods as keyof typeof buyStat]);
  if (isBought) void usePrompt().alert({ body: '该课程已购买，不需要重复购买！', ok: '知道了' });
  return isBought;
}

/**
 * Returns a check to run before each payment, because someone else may pay for the same goods while the
 * checkout is open. Call this in the checkout's setup. If the goods were bought meanwhile:
 * - For a membership or textbook course, which can be extended, the check asks whether to buy again.
 * - For any other course, it leaves the screen and throws.
 */
export function useUnpaidCheck(sought: () => Sought) {
  const { back } = useScreenNavigation();
  const { confirm } = usePrompt();
  const isTextbook = () => sought().goods === 'syncCourse';
  const isProlonged = () => isTextbook() || sought().goods === 'membership';

  /**
   * The status of the membership or textbook course when the checkout opened. Undefined if it could not
   * be loaded, e.g. for a textbook that isn't one of the pupil's courses yet.
   */
  let atFirst: Promise<{ status: number; expire?: number } | undefined> | undefined;
  watch(
    () => sought().uid,
    (uid) => {
      if (uid === undefined || !isProlonged() || (isTextbook() && !sought().teachCourseID)) return;
      atFirst = getService(sought()).catch(() => undefined);
    },
    { immediate: true },
  );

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
    if (now.status !== ServiceStatus.active || (before.status === ServiceStatus.active && before.expire === now.expire))
      return;
    const end = now.expire ? `，${momentText(now.expire, 'day')}到期` : '';
    if (!(await confirm({ body: `刚刚已经开通${end}。确定要再次购买吗？`, ok: '再次购买' }))) await leave();
    forgetSent(orderTrace(sought()));
  };
}
