import { appConf } from '@/core/config/appConf';
import { isWeiXin } from '@/core/native/environment';
import { useNavigation, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { enterSignedIn } from '@/core/start/signedIn';
import { lokiService } from '@/core/storage';
import { pupil } from '@/kits/pupil';

/** Where the platform signs a user of the messaging app in, and then opens one of this app's screens. */
const webEntry = ({ state, params }: Link) =>
  `${appConf.domain_sv}/index.php?r=selvo/wechat/index&data=${encodeURIComponent(btoa(encodeURIComponent(JSON.stringify({ state, param: params }))))}`;

/** What a code leads others to: they see it as pupils of the same kind of school. */
export const entryForOthers = ({ state, params }: Link) =>
  webEntry({ state, params: { ...params, schoolTypeID: pupil.record?.schoolTypeID } });

const pause = 60_000;

/** Whoever comes back from there without a session signs in here. */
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
