import { admit } from '@/core/admit';
import { useNavigation } from '@/core/navigation';
import { dataOf, requestSV } from '@/core/requests';
import { ServiceStatus, useUser } from '@/core/session';
import { offerPurchase } from '@/features/money/purchaseRequest/offerPurchase';
import { membership } from '@/kits/pupil/courses';
import { useServiceStatus } from '@/kits/pupil/serviceStatus';
import { refreshPlan } from '../home/api';

const courseService = 23;

const getCourse = async () =>
  dataOf(membership, await requestSV.jsonp('user/getServiceStatus', { _host: 'SHOP_HOST', serviceID: courseService }))
    .status;

/**
 * Returns a function that guards paid content (the treatment and check stages). It calls `goOn` if the
 * pupil has the course or a membership, and otherwise offers the course for sale. Call `useCourse` in a screen's setup.
 */
export function useCourse() {
  const course = useServiceStatus(getCourse);
  const isPaid = () =>
    useUser().info?.vip?.status === ServiceStatus.active ||
    (Boolean(course.status.value) && course.status.value !== ServiceStatus.expired);
  const refresh = () => Promise.all([course.refresh(), refreshPlan()]);
  const offer = () =>
    offerPurchase(
      { course: 'mathClearance', host: 'SHOP_HOST' },
      () => useNavigation().go('main.courseExchange'),
      course.status.value === ServiceStatus.expired ? '课程会员资格已到期，成为课程会员继续学习' : '购买课程',
    );

  return async (goOn: () => unknown) => {
    if (await admit(isPaid, refresh, offer)) await goOn();
  };
}
