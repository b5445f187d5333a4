import { exitApp } from '@/core/native/system';
import { isMainApp } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { isWifiConnect } from '../network';
import type { TransferOptions } from '../files';
import { openUrl } from '../outside';
import { $androidPermission } from '../permissions';
import { noticePlugin } from '../plugins/noticePlugin';
import { rememberDeclinedUpdate, type AppUpdateOffer } from './offer';
import {
  canUsePatch,
  forgetDownloads,
  installPackage,
  offeredPackage,
  patchedPackage,
  RefusedPackage,
  withUpdatePermission,
} from './packages';
import { showProgress } from './progress';

const { check, update_permission_info } = $androidPermission;

const newVersion = ({ version, feature }: AppUpdateOffer) => ({
  blockBack: true,
  isUnrelated: true,
  title: '版本更新',
  body: `版本:${version}\n${feature}`,
});

/** Shows a toast when an update that the user accepted fails. The app keeps running. */
function tellFailure(error: unknown) {
  console.warn(error);
  usePrompt().showTip('更新失败，请稍后重试');
}

/** Asks whether to install an optional update, and remembers if the user declines. */
async function isWanted(offer: AppUpdateOffer, ok = '确定') {
  const isAccepted = await usePrompt().confirm({ ...newVersion(offer), ok });
  if (!isAccepted) rememberDeclinedUpdate(offer);
  return isAccepted;
}

/** Runs a forced update: blocks the app with a progress dialog, then opens the installer and exits. */
async function updateInSight(offer: AppUpdateOffer): Promise<void> {
  const progress = showProgress(offer.size, '应用下载中...');
  try {
    const file = await offeredPackage(offer, 'download', { onProgress: progress.update });
    progress.hide();
    await installPackage(file);
    // If the installer rejects the package as damaged, the next start must download it again, or the user is locked
    // out. A package whose MD5 was checked isn't damaged, so the next start passes it to the installer at once.
    if (!offer.fileToken) forgetDownloads();
    exitApp();
  } catch (error) {
    console.warn(error);
    progress.hide();
    // If the app itself refuses the package, let the user go on, because each retry and each start may end the same way.
    const mayGoOn = error instanceof RefusedPackage;
    const again = await usePrompt().confirm({
      blockBack: true,
      isUnrelated: true,
      title: '提示',
      body: '更新失败',
      cancel: mayGoOn ? '取消' : '关闭应用',
      ok: '重试',
    });
    if (again) return updateInSight(offer);
    if (!mayGoOn) exitApp();
  }
}

/** Downloads a package in the background, with a progress notification, and passes it to the installer. */
export async function installInBackground(download: (options: TransferOptions) => Promise<string>) {
  const notice = noticePlugin.create('下载中').catch(() => ({ id: 0 }));
  const tell = async (action: (id: number) => Promise<void>) => {
    const { id } = await notice;
    if (id > 0) await action(id).catch(console.warn);
  };
  try {
    await installPackage(
      await download({
        onProgress: ({ loaded, total }) => void tell((id) => noticePlugin.progress((loaded / total) * 100, id)),
      }),
    );
  } finally {
    await tell(noticePlugin.cancel);
  }
}

const updateInBackground = (offer: AppUpdateOffer) =>
  installInBackground((options) => offeredPackage(offer, 'download', options)).catch(tellFailure);

async function promptApkUpdate(offer: AppUpdateOffer) {
  if (offer.force !== 1) {
    if (await isWanted(offer)) await withUpdatePermission(() => updateInBackground(offer));
    return;
  }
  const isAccepted = await usePrompt().confirm({ ...newVersion(offer), cancel: '关闭应用', ok: '升级' });
  if (isAccepted) await withUpdatePermission(() => updateInSight(offer));
  else exitApp();
}

/** Downloads the new version before asking the user. The main app, being larger, downloads only a patch. */
async function prefetchApkOnWifi(offer: AppUpdateOffer) {
  const fetchPackage = isMainApp() ? patchedPackage : offeredPackage;
  const file = await fetchPackage(offer, 'download').catch(() => undefined);
  if (!file) return promptApkUpdate(offer);
  if (await isWanted(offer)) await installPackage(file).catch(tellFailure);
}

/** Offers a new version of the whole app on Android. */
export async function offerPackage(offer: AppUpdateOffer) {
  const isReady =
    offer.force !== 1 &&
    (await isWifiConnect()) &&
    (!isMainApp() || ((await check([update_permission_info.permission])) && (await canUsePatch(offer))));
  return isReady ? prefetchApkOnWifi(offer) : promptApkUpdate(offer);
}

/** Sends the user of an iPhone to the app's page in the store. */
export async function promptStoreUpdate(offer: AppUpdateOffer) {
  const openStore = () => openUrl(offer.url, true);
  if (offer.force === 1) {
    usePrompt().open({
      ...newVersion(offer),
      buttons: [{ text: '前往更新', isMain: true, keepsOpen: true, action: openStore }],
    });
  } else if (await isWanted(offer, '前往更新')) openStore();
}
