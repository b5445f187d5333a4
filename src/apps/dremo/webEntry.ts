import { appConf } from '@/core/config/appConf';
import { isWeiXin } from '@/core/native/environment';
import { useNavigation, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { enterSignedIn } from '@/core/start/signedIn';
import { lokiService } from '@/core/storage';
import { pupil } from '@/kits/pupil';

/** Returns the platform URL that signs in a user of the messaging app and then opens the given screen. */
const webEntry = ({ state, params }: Link) =>
  `${appConf.domain_sv}/index.php?r=selvo/wechat/index&data=${encodeURIComponent(btoa(encodeURIComponent(JSON.stringify({ state, param: params }))))}`;

/** Returns the URL for a shared QR code. It includes the pupil's school stage, so that the recipient sees the same content. */
export const entryForOthers = ({ state, params }: Link) =>
  webEntry({ state, params: { ...params, schoolTypeID: pupil.record?.schoolTypeID } });

const pause = 60_000;

/**
 * True if the last redirect to the platform was less than a minute ago. A user who returns from
 * it without a session then gets the normal sign-in, not a redirect loop.
 */
function wasThere() {
  const last = lokiService.getKey('webEntry', 0);
  lokiService.setKey('webEntry', Date.now());
  return Date.now() - last < pause;
}

/** Runs whenever the signed-in part is entered. */
export function enterMain() {
  if (useUser().info || !isWeiXin() || wasThere()) return enterSignedIn();
  const { name, query } = useNavigation().router.currentRoute.value;
  location.replace(webEntry({ state: String(name), params: query }));
  return false;
}
