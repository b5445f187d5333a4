import { $androidPermission } from '../permissions';

/** Requests the microphone permission, then the storage permission, each with its purpose text. Returns true if both are granted. */
export async function mayRecord([forMicrophone, forStorage]: readonly [string, string]) {
  const { audio_permission_info: microphone, storage_permission_info: storage, checkPermissionWithFun } = $androidPermission;
  const askForStorage = () => checkPermissionWithFun(() => true, storage, undefined, forStorage);
  return (await checkPermissionWithFun(askForStorage, microphone, undefined, forMicrophone)) === true;
}
