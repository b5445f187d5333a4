import { RequestFailure } from '../requests/types';
import { callNative, sendToNative } from './channel';

const service = 'UtilsPlugin';

export interface Outcome<Data = unknown> {
  /** 0 means success. If the action checks for something, 0 means that it was found. */
  status: number;
  msg?: string;
  data?: Data;
}

/** Calls to `UtilsPlugin`, the native app's collection of Android utilities. */
export const utilsPlugin = {
  /** Returns the Android intent extras with the given keys. They are passed by the app that started ours. */
  getExtra: (keys: string[]) => callNative<Record<string, string | undefined>>(service, 'getExtra', keys),
  /** Kills the app's process, including its background work. */
  exitProcess: () => sendToNative(service, 'exitProcess'),
  startActivity: (activity: { packageName: string; className: string; data?: string }) =>
    callNative(service, 'startActivity', [activity]),
  startActivityByAction: (activity: {
    action: string;
    newTask?: boolean;
    categoryDefault?: boolean;
    data?: string;
    extra?: object;
  }) => callNative(service, 'startActivityByAction', [activity]),
  startActivityByUri: (activity: {
    uri: string;
    newTask?: boolean;
    categoryDefault?: boolean;
    clearTop?: boolean;
    data?: string;
  }) => callNative(service, 'startActivityByUri', [activity]),
  startApp: (app: { packageName: string; data?: string }) =>
    callNative(service, 'startApp', [app]).catch(() => {
      throw new RequestFailure('reply', { msg: '无法打开该应用' });
    }),
  /** Checks whether an app is installed; status 0 means that it is. If `wholeWord` is false, a partial package name matches too. */
  checkAppInstall: (packageName: string, wholeWord = true): Promise<{ status: number; msg: string }> =>
    packageName
      ? callNative(service, 'checkAppInstall', [packageName, wholeWord])
      : Promise.reject({ status: 0, msg: '参数错误' }),
  /** Checks whether an installed app handles the intent action. */
  checkIntentAvailable: (action: string) => callNative<Outcome>(service, 'checkIntentAvailable', [action]),
  /** Opens a page in a new native web view. */
  openUrl: (url: string) => sendToNative(service, 'openUrl', [url]),
  /** Closes the native web view that shows this page. */
  finish: () => sendToNative(service, 'finish'),
  clearCache: () => sendToNative(service, 'clearCache'),
  sendBroadcast: (action = '', includeStopped = false, params: object = {}) =>
    sendToNative(service, 'sendBroadcast', [action, includeStopped === true, params]),
  /** Opens the app's page in the system settings. */
  openSetting: () => sendToNative(service, 'openSetting'),
  openNotifSetting: () => sendToNative(service, 'openNotifSetting'),
  setStatusBarTintColor: (color: string) => sendToNative(service, 'setStatusBarTintColor', [color]),
  /** MD5 of the installed package, in hexadecimal digits. */
  getAppMD5: () => callNative<Outcome<string>>(service, 'getAppMD5'),
  /** Applies a patch to the installed package. The result's `data` is the path of the patched package. */
  applyPatchUpdate: (patch: string, md5: string) =>
    callNative<Outcome<string>>(service, 'applyPatchUpdate', [patch, md5]),
  /** Checks the SIM card. The status is 0 if it is usable, 1 if there is none, 2 if it is unusable. */
  checkSim: () => callNative<Outcome>(service, 'checkSim'),

  // The remaining actions are for managed tablets, where the app is part of the launcher (the tablet's home screen).
  getManagerInfo: () => callNative(service, 'getManagerInfo'),
  getManagerToken: () => callNative(service, 'getManagerToken'),
  getAppData: () => callNative<{ packageName: string; type: number; visibleType: number }[]>(service, 'getAppData'),
  getShowApp: () => callNative(service, 'getShowApp'),
};
