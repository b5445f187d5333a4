import { appConf } from '@/core/config/appConf';
import { useNavigation } from '@/core/navigation';
import { dataOf, id, requestSV, RequestFailure, shape, text, type Clean } from '@/core/requests';
import { untilSignOut } from '@/core/storage';
import { $camera } from '@/device/camera';

/** Package names of our apps whose invitation QR codes are accepted, besides this app's own. */
const editions = ['com.qelv.pluvo', 'com.qelv.launcher_pluvo'];

export const inviterRecord = shape({ id, name: text, portraits: text });

/** The user who invited the pupil that is registering. */
export const inviter = untilSignOut<Clean<typeof inviterRecord>>();

/** Scans an invitation QR code, loads the user who shared it and opens the registration screen. */
export async function registerByCode() {
  const code = await $camera.scan('用于扫描分享码');
  if (!code) return;
  const invitation = new URLSearchParams(code.toLowerCase().split('?')[1]);
  if (![...editions, appConf.packageName].includes(invitation.get('from') ?? '')) {
    throw new RequestFailure('reply', { msg: '二维码有误，无法跳转注册页面' });
  }
  inviter.value = dataOf(inviterRecord, await requestSV.jsonp('user/GetUserInfo', { userID: invitation.get('uid') }));
  await useNavigation().go('single.reg');
}
