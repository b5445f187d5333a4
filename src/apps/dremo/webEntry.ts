import { appConf } from '@/core/config/appConf';
import { isWeiXin } from '@/core/native/environment';
import { useNavigation, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { enterSignedIn } from '@/core/start/signedIn';
import { lokiService } from '@/core/storage';
import { pupil } from '@/kits/pupil';

/** Returns the server URL that signs in a user of the messaging app (see `isWeiXin`) and then opens the given screen. */
const webEntry = ({ state, params }: Link) =>
  `${appConf.domain_sv}/index.php?r=selvo/wechat/index&data=${encodeURIComponent(btoa(encodeURIComponent(JSON.stringify({ state, param: params }))))}`;

/** Returns the URL for a shared QR code. It includes the pupil's school stage, so that the recipient sees the same content. */
export const entryForOthers = ({ state, params }: Link) =>
  webEntry({ state, params: { ...params, schoolTypeID: pupil.record?.schoolTypeID } });

const pause = 60_000;

/**
 * Records the current time, and returns true if the previous call was less than a minute ago. This prevents a redirect
 * loop: a user who comes back from the server without a session gets the normal sign-in screen.
 */
function wasThere() {
  const last = lokiService.getKey('webEntry', 0);
  lokiService.setKey('webEntry', Date.now());
  return Date.now() - last < pause;
}

/**
 * Guard for the `main` screens, which need a sign-in. In the messaging app's browser, a
 * signed-out user is redirected to the server's automatic sign-in.
 */
export function enterMain() {
  if (useUser().info || !isWeiXin() || wasThere()) return enterSignedIn();
  const { name, query } = useNavigation().router.currentRoute.value;
  location.replace(webEntry({ state: String(name), params: query }));
  return false;
}
