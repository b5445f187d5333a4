import { $androidPermission } from '../permissions';

/** Asks for what a recording needs: the microphone, then a place for the file. Each with its purpose. */
export async function mayRecord([forMicrophone, forStorage]: readonly [string, string]) {
  const { audio_permission_info: microphone, storage_permission_info: storage, checkPermissionWithFun } = $androidPermission;
  const askForStorage = () => checkPermissionWithFun(() => true, storage, undefined, forStorage);
  return (await checkPermissionWithFun(askForStorage, microphone, undefined, forMicrophone)) === true;
}
