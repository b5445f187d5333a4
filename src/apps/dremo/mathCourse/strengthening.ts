import { admit } from '@/core/admit';
import { link, useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, maybeNumber, requestSV, shape } from '@/core/requests';
import { ServiceStatus } from '@/core/session';
import type { StrengtheningOptions } from '@/features/academy/strengthening/options';
import { offerPurchase } from '@/features/money/purchaseRequest/offerPurchase';
import { useServiceStatus } from '@/kits/pupil/serviceStatus';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { masteredFrom } from '@/kits/reports/bands';

const mathCourse = 23;

export const courseMembership = shape({ status: maybeNumber });

/** Loads the status of the pupil's membership of the mathematics course: 0 never a member, 1 a member, any other number expired. */
export const getMembership = async () =>
  dataOf(courseMembership, await requestSV.jsonp('user/getServiceStatus', { serviceID: mathCourse })).status;

export const offer = (status: number) =>
  offerPurchase(
    { course: 'mathClearance' },
    () => useNavigation().go('main.courseCard', { type: 1 }),
    status ? '课程会员资格已到期，成为课程会员继续学习' : '购买课程',
  );

/**
 * Returns a function that resolves with true if the pupil is a member of the course
 * and so may practise. If not, it offers the course for sale.
 */
function useMembers() {
  const { status, refresh } = useServiceStatus(getMembership);
  const refuse = () =>
    status.value === undefined ? usePrompt().showTip('暂时无法确认会员资格，请稍后再试') : offer(status.value);
  return () => admit(() => status.value === ServiceStatus.active, refresh, refuse);
}

export const ownStrengthening: StrengtheningOptions = {
  title: () => 'Querlo.考点强化',
  startRoute: 'passer/svStudy',
  module: PracticeModule.sectionPoint,
  isFinished: ({ lastScoreRate = 0 }) => lastScoreRate >= masteredFrom,
  useAdmission: useMembers,
  records: ({ tagID, name, scheduleID }) => link('main.strengthenRecord', { tagID, title: name, scheduleID }),
};
