import { useNavigation } from '@/core/navigation';
import { requestPV, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { localStorage } from '@/core/storage';

/** After a sign-in the home screen shows its course tip again, for every child. */
function resetCourseTips() {
  const tips = Object.fromEntries(useUser().children.map(({ uid }) => [uid, {}]));
  localStorage.set('tipCourse', { ...localStorage.getObject('tipCourse'), ...tips });
}

/** Learns which children have bought a course. Nobody waits for it, and one tip is enough when it fails. */
async function refreshCourseFlags() {
  const account = useUser();
  const answers = await Promise.allSettled(account.children.map(async (child) => {
    child.isBuyCourse = (await requestPV.jsonp('study/isHasBuyCourse', { uid: child.uid })).data?.status;
    account.saveUser();
  }));
  const failed = answers.find((answer) => answer.status === 'rejected');
  if (failed) showFailure(failed.reason);
}

export function refreshCourses() {
  resetCourseTips();
  void refreshCourseFlags();
}

/** Leaves the sign-in for good: nothing is behind the screen that follows. */
export async function enterApp(state = 'main.home', params = {}) {
  const navigation = useNavigation();
  await navigation.go(state, params, { replace: true });
  if (navigation.state?.name === state) navigation.clearHistory();
}

/** The common end of every sign-in that leads home. */
export function finishSignIn() {
  refreshCourses();
  return enterApp();
}
