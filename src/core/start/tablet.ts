import { ref } from 'vue';
import { hasNative } from '../native/channel';
import { isAndroid } from '../native/environment';
import { utilsPlugin } from '../native/utilsPlugin';

/** True on the maker's own managed tablets. */
export const isCustomized = ref(false);

/** Whether a managed tablet's device manager is there, which signs its pupil in. */
export async function hasDeviceManager() {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return false;
  const answer = await utilsPlugin.checkIntentAvailable('com.qelv.manager.auth').catch(() => undefined);
  return answer?.status === 0;
}
