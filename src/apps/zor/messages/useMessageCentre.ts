import { computed, onScopeDispose, shallowRef } from 'vue';
import { on } from '@/core/events';
import { onScreenReturn } from '@/core/navigation';
import { useMySocket } from '@/core/push/mySocket';
import { createQueue } from '@/core/queue';
import { maybeId, shape, text, type ID } from '@/core/requests';
import { getMessageCentre, type MessageCentre } from './api';
import { noteReceived } from './peerChat';
import { recentChats } from './recentChats';

/**
 * Push event from another user's app. Only the sender's id is read from a chat message (`msg`), because any user can send
 * such an event with any name and text.
 */
const peerEvent = shape({ from: text, msg: shape({ sendID: maybeId }) });

const retryPause = 3000;

/** Keeps the latest system message and the unread count up to date while the home screen is mounted. */
export function useMessageCentre() {
  const centre = shallowRef<MessageCentre>();
  let isOpen = true;

  async function refresh() {
    const found = await getMessageCentre().catch(() => undefined);
    if (isOpen && found) centre.value = found;
  }

  // Loads one chat at a time, because any user can send thousands of events. Not shared by the whole module: after a lost
  // session, the request in flight never settles, and would block the next user's.
  const { add: queue } = createQueue();

  /**
   * Adds the sender's new messages to the recent chats. If that fails, queues the sender again after a while instead of
   * retrying at once, because a stranger's broken events would hold up everybody's messages.
   */
  function note(sender: ID, retries = 3) {
    queue(() => noteReceived(sender)).catch(() => {
      if (retries) setTimeout(() => isOpen && note(sender, retries - 1), retryPause);
    });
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
      if (from !== 'msg') void refresh();
      else if (msg.sendID) note(msg.sendID);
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
