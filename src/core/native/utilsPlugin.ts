import { call, send } from './channel';

const service = 'UtilsPlugin';

/** The maker's Android utilities. */
export const utilsPlugin = {
  /** Opens a page in a new native web view. */
  openUrl: (url: string) => send(service, 'openUrl', [url]),
  /** Status 0: installed; `wholeWord` false also accepts a part of the package name. */
  checkAppInstall: (packageName: string, wholeWord = true): Promise<{ status: number; msg: string }> =>
    packageName
      ? call(service, 'checkAppInstall', [packageName, wholeWord])
      : Promise.reject({ status: 0, msg: '参数错误' }),
  sendBroadcast: (action = '', includeStopped = false, params: object = {}) =>
    send(service, 'sendBroadcast', [action, includeStopped === true, params]),
};
