import { $androidPermission } from '../permissions';

/**
 * Requests the microphone permission and then the storage permission. Returns true if both are granted.
 * The two strings tell the user why each permission is needed.
 */
export async function mayRecord([forMicrophone, forStorage]: readonly [string, string]) {
  const {
    audio_permission_info: microphone,
    storage_permission_info: storage,
    checkPermissionWithFun,
  } = $androidPermission;
  const askForStorage = () => checkPermissionWithFun(() => true, storage, undefined, forStorage);
  return (await checkPermissionWithFun(askForStorage, microphone, undefined, forMicrophone)) === true;
}
