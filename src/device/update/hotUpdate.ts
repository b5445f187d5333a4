import { appConf } from '@/core/config/appConf';
import { usePrompt } from '@/core/prompt';
import { wait } from '@/core/wait';
import { hotUpdatePlugin } from '../plugins/hotUpdatePlugin';
import { isSafePackage, type AppUpdateOffer } from './offer';
import { withUpdatePermission } from './packages';
import { showProgress } from './progress';
import { hasFailed, remember } from './record';

const nextTry = 60_000;

/**
 * Unpacks the downloaded hot update and records it for the next start. Rejects if the storage is full. Otherwise the
 * app would restart without the update, ask for it again, and so on.
 */
async function unpack({ version, No, sNo }: AppUpdateOffer) {
  const path = await hotUpdatePlugin.extract(`${No}_${sNo}`);
  // Store `tries` now, because the next start may find no room to add it.
  if (!remember({ hotUpdate: { version, sno: sNo, no: No, path, tries: 0 } })) throw new Error('The storage is full');
}

/**
 * True if this hot update should be downloaded. It must be made for the installed build,
 * come from a trusted host and not have failed to start before.
 */
const isUsable = ({ No, sNo, url }: AppUpdateOffer) =>
  appConf.hotUpdates !== 0 &&
  hotUpdatePlugin.isThere() &&
  No === appConf.appVersion.no &&
  !hasFailed(sNo) &&
  isSafePackage(url);

/** Downloads a hot update in the background, retrying until it succeeds. */
export async function fetchHotUpdate(offer: AppUpdateOffer) {
  if (!isUsable(offer)) return;
  while (
    !(await hotUpdatePlugin.download(offer.url).then(
      () => true,
      () => false,
    ))
  )
    await wait(nextTry);
  await unpack(offer).catch(console.warn);
}

async function downloadInSight(offer: AppUpdateOffer): Promise<void> {
  const progress = showProgress(offer.size, '应用更新中...');
  try {
    await hotUpdatePlugin.download(offer.url, progress.update);
    await unpack(offer);
  } catch (error) {
    console.warn(error);
    progress.hide();
    const again = await usePrompt().confirm({ title: '文件更新失败', body: '下载更新文件失败', ok: '重试' });
    return again ? downloadInSight(offer) : undefined;
  }
  progress.hide();
  await hotUpdatePlugin.redirect();
}

/** Prompts the user to start a hot update, then downloads it and restarts the app. */
export async function promptHotUpdate(offer: AppUpdateOffer) {
  if (!isUsable(offer)) return;
  await usePrompt().alert({
    title: '文件更新',
    body: `${offer.feature}\n(文件大小${(offer.size / 1_048_576).toFixed(2)}MB)`,
    ok: '升级',
    blockBack: true,
  });
  await withUpdatePermission(() => downloadInSight(offer));
}
