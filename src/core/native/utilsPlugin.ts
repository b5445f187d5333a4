import { call, send } from './channel';

const service = 'UtilsPlugin';

export interface Outcome<Data = unknown> {
  /** 0 means success or, for a check, that the thing exists. */
  status: number;
  msg?: string;
  data?: Data;
}

/** The maker's Android utilities. */
export const utilsPlugin = {
  /** Returns the given extras passed by the app that started this one. */
  getExtra: (keys: string[]) => call<Record<string, string | undefined>>(service, 'getExtra', keys),
  /** Kills the app's process, including its background work. */
  exitProcess: () => send(service, 'exitProcess'),
  startActivity: (activity: { packageName: string; className: string; data?: string }) =>
    call(service, 'startActivity', [activity]),
  startActivityByAction: (activity: {
    action: string; newTask?: boolean; categoryDefault?: boolean; data?: string; extra?: object;
  }) => call(service, 'startActivityByAction', [activity]),
  startActivityByUri: (activity: {
    uri: string; newTask?: boolean; categoryDefault?: boolean; clearTop?: boolean; data?: string;
  }) => call(service, 'startActivityByUri', [activity]),
  startApp: (app: { packageName: string; data?: string }) => call(service, 'startApp', [app]),
  /** Status 0: installed; `wholeWord` false also accepts a part of the package name. */
  checkAppInstall: (packageName: string, wholeWord = true): Promise<{ status: number; msg: string }> =>
    packageName
      ? call(service, 'checkAppInstall', [packageName, wholeWord])
      : Promise.reject({ status: 0, msg: '参数错误' }),
  /** Checks whether an installed app handles the intent action. */
  checkIntentAvailable: (action: string) => call<Outcome>(service, 'checkIntentAvailable', [action]),
  /** Opens a page in a new native web view. */
  openUrl: (url: string) => send(service, 'openUrl', [url]),
  /** Closes the native web view that shows this page. */
  finish: () => send(service, 'finish'),
  clearCache: () => send(service, 'clearCache'),
  sendBroadcast: (action = '', includeStopped = false, params: object = {}) =>
    send(service, 'sendBroadcast', [action, includeStopped === true, params]),
  /** Opens the app's page in the system settings. */
  openSetting: () => send(service, 'openSetting'),
  openNotifSetting: () => send(service, 'openNotifSetting'),
  setStatusBarTintColor: (color: string) => send(service, 'setStatusBarTintColor', [color]),
  /** MD5 of the installed package, in hexadecimal digits. */
  getAppMD5: () => call<Outcome<string>>(service, 'getAppMD5'),
  /** Merges a patch with the installed package; `data` is the path of the package that results. */
  applyPatchUpdate: (patch: string, md5: string) => call<Outcome<string>>(service, 'applyPatchUpdate', [patch, md5]),
  /** 0 usable, 1 no SIM card, 2 not usable. */
  checkSim: () => call<Outcome>(service, 'checkSim'),

  // The managed tablets' launcher.
  getManagerInfo: () => call(service, 'getManagerInfo'),
  getManagerToken: () => call(service, 'getManagerToken'),
  getAppData: () => call<{ packageName: string; type: number; visibleType: number }[]>(service, 'getAppData'),
  getShowApp: () => call(service, 'getShowApp'),
};
