import { call, hasNative, send, subscribe } from './channel';
import { isIOS } from './environment';

/** Wrappers for the native functions that `core` needs. docs/native.md lists what the native app must provide for them. */

/** True if the app can exit itself: not on iOS, not in browsers. */
export const canExitApp = () => hasNative('SystemPlugin') && !isIOS();

export const exitApp = () => send('SystemPlugin', 'exitApp');
export const hideSplash = () => send('SystemPlugin', 'hideSplash');

let screenHeight = document.documentElement.clientHeight;

export async function measureScreen() {
  if (hasNative('ScreenSizePlugin')) screenHeight = (await call<{ height: number }>('ScreenSizePlugin', 'get')).height;
}

export interface DeviceInfo {
  uuid: string;
  /** Android's API level. */
  sdk: number;
}

/** Returns the device's id and API level, or placeholders in a browser. */
export const deviceInfo = (): Promise<DeviceInfo> =>
  (hasNative('DevicePlugin') ? call('DevicePlugin', 'info') : Promise.resolve({ uuid: 'from.browser', sdk: 0 }));

export const hasNativeToast = () => hasNative('ToastPlugin');

/** Shows a native toast about an eighth of the screen's height above the bottom edge. */
export const nativeToast = (text: string) =>
  send('ToastPlugin', 'show', [text, 'short', 'bottom', 20 - screenHeight / 8]);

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
  send('LocalNotificationPlugin', 'schedule', [notification]);

/** Payload of a notification, passed to the handler when the user taps it. */
export interface TappedNotice {
  mtype?: number;
  content?: unknown;
}

export const onNotificationTap = (handler: (data: TappedNotice) => void) =>
  subscribe('LocalNotificationPlugin', 'onClick', [], handler);

export const mayNotify = () => call<boolean>('LocalNotificationPlugin', 'hasPermission');

export async function askForNotifications() {
  if (!(await mayNotify())) {
    await call('LocalNotificationPlugin', 'requestPermission');
  }
}

/** Sets the web view's user agent for all further requests. */
export const setUserAgent = (agent: string) => send('WebEnginePlugin', 'setUserAgent', [agent]);

/** Mobile analytics; the calls do nothing if the native plugin is missing. */
export const analytics = {
  event: (name: string, label: string, attributes: Record<string, unknown>) =>
    send('AnalyticsPlugin', 'event', [name, label, attributes]),
  exception: (name: string, text: string) => send('AnalyticsPlugin', 'exception', [name, text]),
  pageStart: (page: string) => send('AnalyticsPlugin', 'pageStart', [page]),
  pageEnd: (page: string) => send('AnalyticsPlugin', 'pageEnd', [page]),
};
