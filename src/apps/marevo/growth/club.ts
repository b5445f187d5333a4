import { hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import type { useScreenNavigation } from '@/core/navigation';
import { dataOf, number, requestP, shape, text } from '@/core/requests';
import { useUser } from '@/core/session';
import { openUrl } from '@/device/outside';
import { openedPage } from '../webPage/openedPage';

/** The `type` that is logged when a parent opens the growth club. The club is a separate website of the academy that parents can join. */

const clubOpened = 1;
/** Navigation that does nothing if the user has left the screen in the meantime. */
type ScreenNavigation = ReturnType<typeof useScreenNavigation>;

const parent = () => ({ uid: useUser().info?.uid });

export const membership = shape({ isJoin: number });
const ticket = shape({ jumpUrl: text });

export async function openClub(screenNavigation: ScreenNavigation) {
  const { jumpUrl } = ticket(await requestP.jsonp('parentAppJumpTicket', { _host: 'API_HOST', returnJson: 1 }));
  if (hasNative() && isIOS()) openUrl(jumpUrl, false, '返回');
  else {
    openedPage.value = { url: jumpUrl, title: '综合素质' };
    await screenNavigation.go('main.commonIframe');
  }
  requestP.post('stu/saveGrowVisitLog', { _host: 'TRACE_HOST', ...parent(), type: clubOpened }).catch(() => {});
}

export async function joinClub() {
  await requestP.jsonp('stu/addGrowGroup', { _host: 'TRACE_HOST', ...parent() });
  const { info } = useUser();
  if (info) info.isJoinGrup = 1;
}

/** Opens the club, or the join screen if the parent is not a member. */
export async function enterClub(screenNavigation: ScreenNavigation) {
  const { info } = useUser();
  if (!info) return;
  info.isJoinGrup ||= dataOf(
    membership,
    await requestP.jsonp('stu/checkGrowGroup', { _host: 'TRACE_HOST', ...parent() }),
  ).isJoin;
  if (info.isJoinGrup) await openClub(screenNavigation);
  else await screenNavigation.go('main.joinGrowGroups');
}
