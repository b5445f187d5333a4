import { emit } from '../events';
import { hasNative } from '../native/channel';
import { isTablet } from '../native/environment';
import { notify } from '../native/system';
import { hideHtml } from '../text/markup';

/** What the push server sends as "msg". */
export interface PushMessage {
  type?: number;
  content?: { mtype?: number; content?: Record<string, any> };
}

export const systemNotice = 1;
const chat = { type: 11, mtype: 619 };

export function receive({ type, content }: PushMessage = {}) {
  const message = content?.content;
  if (!message) return;
  if (type === chat.type && content.mtype === chat.mtype) emit('message.chatMessageReceive', message);
  if (content.mtype === systemNotice && hasNative()) {
    notify({
      id: 1024 + Math.floor(Math.random() * 100_000),
      title: message.typeName,
      text: hideHtml(message.message),
      foreground: true,
      data: { mtype: systemNotice },
      ...(isTablet()
        ? { color: '#77c448', icon: 'res://ic_larger_notification', smallIcon: 'res://ic_small_notification' }
        : { icon: 'res://ic_launcher' }),
    });
  }
}
