import { emit } from '@/core/events';
import { hasNative } from '@/core/native/channel';
import { isTablet } from '@/core/native/environment';
import { notify } from '@/core/native/system';
import { link } from '@/core/navigation';
import type { PushProfile } from '@/core/profile';
import { anything, maybe, maybeNumber, mapOf, shape, text } from '@/core/requests';
import { plainText } from '@/core/text/markup';

const systemNotice = 1;
const chat = { type: 11, mtype: 619 };

const pushMessage = shape({
  type: maybeNumber,
  content: shape({ mtype: maybeNumber, content: maybe(mapOf(anything)) }),
});

const notice = shape({ typeName: text, message: text });

function showNotice(content: unknown) {
  const { typeName, message } = notice(content);
  notify({
    id: 1024 + Math.floor(Math.random() * 100_000),
    title: typeName,
    text: plainText(message),
    foreground: true,
    data: { mtype: systemNotice },
    ...(isTablet()
      ? { color: '#77c448', icon: 'res://ic_larger_notification', smallIcon: 'res://ic_small_notification' }
      : { icon: 'res://ic_launcher' }),
  });
}

function receive(message: unknown) {
  const {
    type,
    content: { mtype, content },
  } = pushMessage(message);
  if (!content) return;
  if (type === chat.type && mtype === chat.mtype) emit('message.chatMessageReceive', content);
  if (mtype !== systemNotice) return;
  emit('message.systemNotice');
  if (hasNative()) showNotice(content);
}

export const push: PushProfile = {
  announcedId: ({ uid }) => uid,
  receive,
  notificationLink: (mtype) => (mtype === systemNotice ? link('main.systemMessage') : undefined),
};
