import { isAndroid, isIOS } from '@/core/native/environment';
import { isMainApp } from '@/core/profile';
import { RequestFailure } from '@/core/requests';
import { wait } from '@/core/wait';
import { installInBackground, offerPackage, promptStoreUpdate } from './fullUpdate';
import { fetchHotUpdate, promptHotUpdate } from './hotUpdate';
import { checkUpdate, findApp, shouldPromptUpdate, versionData } from './offer';
import { downloadApk, downloadUpdateApk, installPackage, withUpdatePermission } from './packages';
import { installedDigest, isFirstRun } from './record';

export type { AppUpdateOffer } from './offer';

const nextTry = 10_000;
let hasChecked = false;

/** Requests the store's update offer, retrying after network failures. */
async function awaitOffer(uid?: string | number) {
  for (;;) {
    try {
      return (await checkUpdate({ uid })).update;
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.kind !== 'transport') return undefined;
      await wait(nextTry);
    }
  }
}

/** Checks for an update once per app start. If there is one, starts a hot update or offers the full update. */
async function autoCheckUpdate(uid?: string | number) {
  if (hasChecked) return;
  hasChecked = true;
  void installedDigest().catch(console.warn);
  const offer = await awaitOffer(uid);
  if (!offer) return;
  if (offer.updateType === 1) return (isAndroid() ? promptHotUpdate : fetchHotUpdate)(offer);
  if (!shouldPromptUpdate(offer)) return;
  if (isAndroid()) await offerPackage(offer);
  // On iOS only the main app prompts, because a sub-app's offer may be an Android package.
  else if (isIOS() && isMainApp()) await promptStoreUpdate(offer);
}

/** Keeps the installed app up to date. */
export const systemFactory = {
  /** True if this is the first start since a new build was installed. */
  isFirstRun: isFirstRun(),
  versionData,
  checkUpdate,
  findApp,
  autoCheckUpdate,
  downloadApk,
  downloadUpdateApk,
  installPackage,
  installInBackground,
  withUpdatePermission,
};
