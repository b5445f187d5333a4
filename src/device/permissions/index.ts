import { callNative, hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { deviceInfo } from '@/core/native/system';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { localStorage } from '@/core/storage';
import { android, infos, type PermissionInfo } from './infos';
import { tellPurpose } from './purpose';

const service = 'PermissionPlugin';
const refusalHolds = 172_800_000;
/** From this API level on, Android has a permission per media type instead of the storage permission. */
const mediaLevel = 33;

const storage = [android('READ_EXTERNAL_STORAGE'), android('WRITE_EXTERNAL_STORAGE')];
const media = [android('READ_MEDIA_IMAGES'), android('READ_MEDIA_AUDIO'), android('READ_MEDIA_VIDEO')];

/** Permissions are requested only on Android; iOS and browsers prompt automatically on first use. */
const isNeeded = () => isAndroid() && hasNative(service);
const asksForMedia = async () => (await deviceInfo()).sdk >= mediaLevel;

// A failed call counts as granted, because only the user can refuse a permission. If it is missing, the function itself fails.
const call = (action: string, permission: string) =>
  callNative<boolean>(service, action, [permission]).catch(() => true);
const isHeld = (permission: string) => call('check', permission);
const request = (permission: string) => call('request', permission);

/** Returns true if all the permissions are already granted. Doesn't ask the user. */
async function check(permissions: string[]) {
  if (!isNeeded()) return true;
  const held = await Promise.all(permissions.map(isHeld));
  return !held.includes(false);
}

async function askable(permissions: string[]) {
  const namesStorage = permissions.some((permission) => storage.includes(permission));
  if (!namesStorage || !(await asksForMedia())) return permissions;
  return [...new Set([...permissions, ...media])].filter((permission) => !storage.includes(permission));
}

/** Requests permissions one after another; returns true if all are granted. `purpose` is shown beside the system's dialog. */
async function checkPermission(permissions: string[], purpose = '') {
  if (!isNeeded()) return true;
  let isGranted = true;
  for (const permission of await askable(permissions)) {
    const end = tellPurpose(purpose, async () => !(await isHeld(permission)));
    if (!(await request(permission))) isGranted = false;
    end();
  }
  return isGranted;
}

/** Shows a dialog that explains why the permission is needed, with a button that opens the system settings. */
function openPrompt({ desc }: PermissionInfo) {
  usePrompt().open({
    body: desc,
    buttons: [{ text: '取消' }, { text: '去开启', isMain: true, action: utilsPlugin.openSetting }],
  });
}

/** Runs `action` if its permissions are granted. Otherwise shows an explanation and returns undefined. */
async function checkPermissionWithFun<Result>(
  action: () => Result | Promise<Result>,
  info: PermissionInfo,
  permissions: string[] = [info.permission],
  purpose?: string,
): Promise<Result | undefined> {
  if (await checkPermission(permissions, purpose)) return action();
  openPrompt(info);
  return undefined;
}

/** Requests permissions; returns true if all are granted. For 48 hours after a denial, shows an explanation instead of asking again. */
async function checkWithPrompt(wanted: PermissionInfo[]) {
  for (const info of wanted) {
    if (await check([info.permission])) continue;
    const refusedAt = Number(localStorage.get(info.name)) || 0;
    if (Date.now() - refusedAt <= refusalHolds) {
      openPrompt(info);
      return false;
    }
    if (!(await checkPermission([info.permission]))) {
      localStorage.set(info.name, Date.now());
      return false;
    }
  }
  return true;
}

async function photoPermission(older: string) {
  if (!isNeeded()) return [];
  return [(await asksForMedia()) ? media[0]! : android(older)];
}

/** Checks and requests Android permissions, showing their purpose and explaining a denial. */
export const $androidPermission = {
  ...infos,
  check,
  checkPermission,
  checkPermissionWithFun,
  checkWithPrompt,
  openPrompt,
  getPhotoSavePermission: () => photoPermission('WRITE_EXTERNAL_STORAGE'),
  getPhotoReadPermission: () => photoPermission('READ_EXTERNAL_STORAGE'),
};
