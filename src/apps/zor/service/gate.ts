import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, showFailure } from '@/core/requests';
import { ServiceStatus, useUser } from '@/core/session';
import type { MicroLesson } from '@/features/academy/microLessons/api';
import { requestPV } from '@/kits/pupil';
import { membership, membershipService } from '@/kits/pupil/courses';

const mainApp = 3;

/** True inside the main app, where the membership unlocks all lessons. Elsewhere each school stage is unlocked by its own course card. */
export const isInMainApp = () => useUser().user.hostType === mainApp;

/** Returns the key of a school stage (1 to 3) in the account's `syncWeikeExpire`. */
export const stageKey = (stage: number) => ['primary', 'middle', 'high'][stage - 1]!;

/** Loads the membership status and stores it in the account, so that newly unlocked lessons play at once. */
export async function refreshService() {
  const account = useUser();
  const owner = account.info;
  const service = dataOf(
    membership,
    await requestPV.jsonp('user/getServiceStatus', { _host: 'SHOP_HOST', serviceID: membershipService }),
  );
  if (owner && owner === account.info) {
    owner.serviceStatus365 = service;
    account.saveUser();
  }
  return service;
}

async function mayWatchAll() {
  const known = useUser().info?.serviceStatus365;
  return (known ?? (await usePrompt().loading.toOpen(refreshService()))).status === ServiceStatus.active;
}

/** Plays a lesson and raises its shown play count if the user has access to it, else opens the membership or course card screen. */
export async function openLesson(lesson: MicroLesson, around?: number): Promise<void> {
  const { go } = useNavigation();
  const play = () => {
    lesson.playNum++;
    return go('main.video', { id: lesson.id });
  };
  if (isInMainApp()) {
    const mayWatch = await mayWatchAll().catch(showFailure);
    if (mayWatch === undefined) return;
    return mayWatch ? play() : go('main.buyIntroduce365');
  }
  const stage = around ?? lesson.schoolTypeID;
  if (!stage) return usePrompt().showTip('未知学段的课程,无法播放');
  const isOpen = useUser().info?.syncWeikeExpire[stageKey(stage)]?.status === ServiceStatus.active;
  return isOpen ? play() : go('main.changeCourse', { schoolTypeID: stage });
}
