import { link, startAt } from '@/core/navigation';
import { dataOf, number, shape, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { localStorage } from '@/core/storage';
import { enterClassroom, requestPV, useFamily } from '@/kits/pupil';

/** After a sign-in the home screen shows its course tip again, for every child. */
function resetCourseTips() {
  const tips = Object.fromEntries(useFamily().children.map(({ uid }) => [uid, {}]));
  localStorage.set('tipCourse', { ...localStorage.getObject('tipCourse'), ...tips });
}

export const purchase = shape({ status: number });

/** Learns which children have bought a course. Nobody waits for it, and one tip is enough when it fails. */
export async function refreshCourseFlags() {
  const account = useUser();
  const family = useFamily();
  const answers = await Promise.allSettled(family.children.map(async (child) => {
    child.isBuyCourse = dataOf(purchase, await requestPV.jsonp('study/isHasBuyCourse', { uid: child.uid })).status;
    account.saveUser();
  }));
  const failed = answers.find((answer) => answer.status === 'rejected');
  if (failed) showFailure(failed.reason);
}

export function refreshCourses() {
  resetCourseTips();
  void refreshCourseFlags();
}

export const enterApp = (target = link('main.home')) => startAt(target);

/** The common end of every sign-in that leads home. */
export function finishSignIn() {
  // Home begins with the child's classroom, and says itself if there is none.
  void enterClassroom().catch(() => {});
  refreshCourses();
  return enterApp();
}
