import { loadOnce } from '@/core/loadOnce';
import { onScreenReturn, useNavigation, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, requestSV, showFailure } from '@/core/requests';
import { ServiceStatus, useUser } from '@/core/session';
import { offerPurchase } from '@/features/money/purchaseRequest/offerPurchase';
import { membership } from '@/kits/pupil/courses';

const courseService = 23;

const getCourse = async () =>
  dataOf(membership, await requestSV.jsonp('user/getServiceStatus', { _host: 'SHOP_HOST', serviceID: courseService }))
    .status;

/**
 * Returns a function that guards paid content (the treatment and check stages). It calls `goOn` if the
 * pupil has the course or a membership, and otherwise offers the course for sale.
 * The course's status is prefetched, so that a tap need not wait. Call `useCourse` in a screen's setup.
 */
export function useCourse() {
  const { isHere } = useScreenNavigation();
  const isMember = () => useUser().info?.vip?.status === ServiceStatus.active;
  const ask = loadOnce(getCourse);
  const askAhead = () => void (isMember() || ask());

  // Request the status again, because a course card may have been redeemed meanwhile.
  onScreenReturn(() => {
    ask.forget();
    askAhead();
  });
  askAhead();

  return async (goOn: () => unknown) => {
    if (isMember()) return goOn();
    try {
      const status = await usePrompt().loading.toOpen(ask());
      if (!isHere()) return undefined;
      if (status && status !== ServiceStatus.expired) return await goOn();
      const title = status === ServiceStatus.expired ? '课程会员资格已到期，成为课程会员继续学习' : '购买课程';
      return await offerPurchase(
        { course: 'mathClearance', host: 'SHOP_HOST' },
        () => useNavigation().go('main.courseExchange'),
        title,
      );
    } catch (error) {
      return showFailure(error);
    }
  };
}
