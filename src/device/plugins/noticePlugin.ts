import { callNative, deviceReady, sendToNative, subscribeNative } from '@/core/native/channel';

const service = 'NoticePlugin';

export interface ProgressDialog {
  /** Progress in percent, 0 to 100. */
  rate?: number;
  title?: string;
  percentage?: string;
  size?: string;
}

const shown = ({ rate = 0, title = '提示', percentage = '', size = '' }: ProgressDialog) => [
  Math.trunc(rate),
  title,
  percentage,
  size,
];

const listeners = new Set<(data: unknown) => void>();
let isListening = false;

/** System notifications, and a native progress dialog over the app. */
export const noticePlugin = {
  /** Shows a system notification and resolves with its id. */
  showNotification: ({ title, content = '', data }: { title: string; content?: string; data?: unknown }) =>
    callNative<number>(service, 'showNotification', [
      title,
      content,
      ...(data === undefined ? [] : [JSON.stringify(data)]),
    ]),

  /** Creates a notification that shows a download's progress. */
  create: (title: string) => callNative<{ id: number }>(service, 'create', [title]),
  progress: (percent: number, id: number) => callNative<void>(service, 'progress', [Math.trunc(percent), id]),
  cancel: (id: number) => callNative<void>(service, 'cancel', [id]),

  showProgressDialog: ({ cancelable = true, ...dialog }: ProgressDialog & { cancelable?: boolean }) =>
    callNative<void>(service, 'showProgressDialog', [...shown(dialog), cancelable]),
  updateProgressDialog: (dialog: ProgressDialog) => callNative<void>(service, 'updateProgressDialog', shown(dialog)),
  hideProgressDialog: () => sendToNative(service, 'hideProgressDialog'),

  /** Calls `listener` with the data of each tapped notification, until the returned function is called. */
  onClick(listener: (data: unknown) => void) {
    listeners.add(listener);
    if (!isListening) {
      isListening = true;
      void deviceReady().then(() =>
        subscribeNative(service, 'deviceReady', [], (data) => listeners.forEach((hear) => hear(data))),
      );
    }
    return () => void listeners.delete(listener);
  },
};
