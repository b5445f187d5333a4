import { runExclusively } from '@/core/exclusive';
import { link, resetTo } from '@/core/navigation';
import { dataOf, number, shape, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { localStorage } from '@/core/storage';
import { getClassroom, requestPV, useFamily } from '@/kits/pupil';
import { typedPhone } from './typedPhone';

/** Runs a sign-in of any kind. Rejects while another one is running, because its late reply would switch the account. */
export const signInOnce = (signIn: () => Promise<unknown>) => runExclusively(signInOnce, signIn);

/** Resets every child's course hint, so that home shows it again after a sign-in. */
function resetCourseTips() {
  const tips = Object.fromEntries(useFamily().children.map(({ uid }) => [uid, {}]));
  localStorage.set('tipCourse', { ...localStorage.getObject('tipCourse'), ...tips });
}

export const purchase = shape({ status: number });

/** Loads whether a child, by default the selected one, has bought a course. */
export async function refreshCourseFlag(child = useFamily().childS) {
  if (!child) return;
  const account = useUser();
  child.isBuyCourse = dataOf(purchase, await requestPV.jsonp('study/isHasBuyCourse', { uid: child.uid })).status;
  account.saveUser();
}

/** Loads which children have bought a course. Runs in the background, and shows only the first failure. */
export async function refreshCourseFlags() {
  const answers = await Promise.allSettled(useFamily().children.map((child) => refreshCourseFlag(child)));
  const failed = answers.find((answer) => answer.status === 'rejected');
  if (failed) showFailure(failed.reason);
}

export function refreshCourses() {
  resetCourseTips();
  void refreshCourseFlags();
}

export async function enterApp(target = link('main.home')) {
  await resetTo(target);
  // Forget the number, because after signing out another parent may sign in.
  typedPhone.value = '';
}

/** Completes any kind of sign-in and opens home. */
export function finishSignIn() {
  // Start entering the child's classroom, which home needs first. Home reports any failure itself.
  void getClassroom().catch(() => {});
  refreshCourses();
  return enterApp();
}
