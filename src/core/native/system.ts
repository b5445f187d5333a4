import { call, hasNative, send, subscribe } from './channel';
import { isIOS } from './environment';

/** The phone's own functions that the core needs; docs/native.md lists what they expect of the native app. */

/** True where the app can end itself: not on iOS, not in browsers. */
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

/** What the phone is; a browser has no id of its own. */
export const deviceInfo = (): Promise<DeviceInfo> =>
  (hasNative('DevicePlugin') ? call('DevicePlugin', 'info') : Promise.resolve({ uuid: 'from.browser', sdk: 0 }));

export const hasNativeToast = () => hasNative('ToastPlugin');

/** A toast near the lower edge, an eighth of the screen above it. */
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

/** What a notification carries, for when it is tapped. */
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

/** What the web view calls itself to every server from now on. */
export const setUserAgent = (agent: string) => send('WebEnginePlugin', 'setUserAgent', [agent]);

/** Mobile analytics; nothing happens where the phone has none. */
export const analytics = {
  event: (name: string, label: string, attributes: Record<string, unknown>) =>
    send('AnalyticsPlugin', 'event', [name, label, attributes]),
  exception: (name: string, text: string) => send('AnalyticsPlugin', 'exception', [name, text]),
  pageStart: (page: string) => send('AnalyticsPlugin', 'pageStart', [page]),
  pageEnd: (page: string) => send('AnalyticsPlugin', 'pageEnd', [page]),
};
