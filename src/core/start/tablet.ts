import { ref } from 'vue';
import { hasNative } from '../native/channel';
import { isAndroid } from '../native/environment';
import { utilsPlugin } from '../native/utilsPlugin';

/** True on the managed tablets that our company supplies. */
export const isCustomized = ref(false);

/** Returns true if the tablet has the device management app, which signs the pupil in. */
export async function hasDeviceManager() {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return false;
  const answer = await utilsPlugin.checkIntentAvailable('com.qelv.manager.auth').catch(() => undefined);
  return answer?.status === 0;
}
