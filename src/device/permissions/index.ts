import { call, hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { deviceInfo } from '@/core/native/system';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { localStorage } from '@/core/storage';
import { android, infos, type PermissionInfo } from './infos';
import { tellPurpose } from './purpose';


const service = 'PermissionPlugin';
const refusalHolds = 172_800_000;
/** From this level on Android asks for kinds of media in place of the whole storage. */
const mediaLevel = 33;

const storage = [android('READ_EXTERNAL_STORAGE'), android('WRITE_EXTERNAL_STORAGE')];
const media = [android('READ_MEDIA_IMAGES'), android('READ_MEDIA_AUDIO'), android('READ_MEDIA_VIDEO')];

/** Only Android is asked; an iPhone and a browser ask by themselves at the first use. */
const isNeeded = () => isAndroid() && hasNative(service);
const asksForMedia = async () => (await deviceInfo()).sdk >= mediaLevel;

/** A question that fails is no grant. */
const isHeld = (permission: string) => call<boolean>(service, 'check', [permission]).catch(() => false);
const request = (permission: string) => call<boolean>(service, 'request', [permission]).catch(() => false);

/** Tests permissions without asking for them. */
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

/** Asks for permissions one after another; true once all are granted. The purpose is shown beside the question. */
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

/** Explains what does not work without a permission, and leads to the system's settings. */
function openPrompt({ desc }: PermissionInfo) {
  usePrompt().open({
    body: desc,
    buttons: [{ text: '取消' }, { text: '去开启', isMain: true, action: utilsPlugin.openSetting }],
  });
}

/** Does something once its permissions are granted. A refusal is explained, and nothing comes back. */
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

/** Asks for permissions, but after a refusal only explains for 48 hours. True once all are held. */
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

/** The phone's permissions: tested, asked for with their purpose, and explained when refused. */
export const $androidPermission = {
  ...infos,
  check,
  checkPermission,
  checkPermissionWithFun,
  checkWithPrompt,
  openPrompt,
  /** What saving a photo to the phone needs. */
  getPhotoSavePermission: () => photoPermission('WRITE_EXTERNAL_STORAGE'),
  /** What picking a photo needs. */
  getPhotoReadPermission: () => photoPermission('READ_EXTERNAL_STORAGE'),
};
