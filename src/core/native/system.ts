import { callNative, hasNative, sendToNative, subscribeNative } from './channel';
import { isIOS } from './environment';

/** Wrappers for the native functions that `core` needs. docs/native.md lists what the native app must provide for them. */

/** True if the app can exit itself: not on iOS, not in browsers. */
export const canExitApp = () => hasNative('SystemPlugin') && !isIOS();

export const exitApp = () => sendToNative('SystemPlugin', 'exitApp');
export const hideSplash = () => sendToNative('SystemPlugin', 'hideSplash');

let screenHeight = document.documentElement.clientHeight;

export async function measureScreen() {
  if (hasNative('ScreenSizePlugin'))
    screenHeight = (await callNative<{ height: number }>('ScreenSizePlugin', 'get')).height;
}

export interface DeviceInfo {
  uuid: string;
  /** Android's API level. */
  sdk: number;
}

/** Returns the device's id and API level, or placeholders in a browser. */
export const deviceInfo = (): Promise<DeviceInfo> =>
  hasNative('DevicePlugin') ? callNative('DevicePlugin', 'info') : Promise.resolve({ uuid: 'from.browser', sdk: 0 });

export const hasNativeToast = () => hasNative('ToastPlugin');

/** Shows a native toast about an eighth of the screen's height above the bottom edge. */
export const nativeToast = (text: string) =>
  sendToNative('ToastPlugin', 'show', [text, 'short', 'bottom', 20 - screenHeight / 8]);

export interface LocalNotification {
  id: number;
  title: string;
  text: string;
  foreground: boolean;
  data: { mtype: number; content?: unknown };
  color?: string;
  icon?: string;
  smallIcon?: string;
}

export const notify = (notification: LocalNotification) =>
  sendToNative('LocalNotificationPlugin', 'schedule', [notification]);

/** Payload of a notification, passed to the handler when the user taps it. */
export interface TappedNotice {
  mtype?: number;
  content?: unknown;
}

export const onNotificationTap = (handler: (data: TappedNotice) => void) =>
  subscribeNative('LocalNotificationPlugin', 'onClick', [], handler);

export const mayNotify = () => callNative<boolean>('LocalNotificationPlugin', 'hasPermission');

export async function askForNotifications() {
  if (!(await mayNotify())) {
    await callNative('LocalNotificationPlugin', 'requestPermission');
  }
}

/** Sets the web view's user agent for all further requests. */
export const setUserAgent = (agent: string) => sendToNative('WebEnginePlugin', 'setUserAgent', [agent]);

/** Mobile analytics; the calls do nothing if the native plugin is missing. */
export const analytics = {
  event: (name: string, label: string, attributes: Record<string, unknown>) =>
    sendToNative('AnalyticsPlugin', 'event', [name, label, attributes]),
  exception: (name: string, text: string) => sendToNative('AnalyticsPlugin', 'exception', [name, text]),
  pageStart: (page: string) => sendToNative('AnalyticsPlugin', 'pageStart', [page]),
  pageEnd: (page: string) => sendToNative('AnalyticsPlugin', 'pageEnd', [page]),
};
