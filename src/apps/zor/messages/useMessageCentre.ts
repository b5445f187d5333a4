import { computed, onScopeDispose, shallowRef } from 'vue';
import { on } from '@/core/events';
import { onScreenReturn } from '@/core/navigation';
import { useMySocket } from '@/core/push/mySocket';
import { anything, shape, text } from '@/core/requests';
import { getMessageCentre, type MessageCentre } from './api';
import { noteReceived, recentChats } from './recentChats';

const peerEvent = shape({ from: text, msg: anything });

/** Keeps the latest system message and the unread count up to date while the home screen is mounted. */
export function useMessageCentre() {
  const centre = shallowRef<MessageCentre>();
  let isOpen = true;

  async function refresh() {
    const found = await getMessageCentre().catch(() => undefined);
    if (isOpen && found) centre.value = found;
  }

  const { listen, socket } = useMySocket();
  let hasConnected = socket?.connected ?? false;
  const stops = [
    // Refresh after a reconnect, because messages may have been missed. Skip the first connection: the initial load covers it.
    listen('connect', () => {
      if (hasConnected) void refresh();
      hasConnected = true;
    }),
    listen('Banvo_APP', (event) => {
      const { from, msg } = peerEvent(event);
      if (from === 'msg') noteReceived(msg);
      else void refresh();
    }),
  ];
  on('message.systemNotice', refresh);
  onScreenReturn(() => void refresh());
  onScopeDispose(() => {
    isOpen = false;
    stops.forEach((stop) => stop());
  });
  void refresh();

  const unread = computed(() => recentChats().reduce((sum, chat) => sum + chat.unread, centre.value?.unreadCount ?? 0));
  return { centre, unread, refresh };
}
