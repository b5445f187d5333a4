import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue';
import { useIsOnTop } from '@/core/navigation';
import { useOutbox, type OutboxEntry } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { sameId, showFailure } from '@/core/requests';
import { currentAccountID, deviceStore } from '@/core/storage';
import { beautySub } from '@/core/text/beautySub';
import { usePage } from '@/ui/frame/usePage';
import {
  copyOf,
  join,
  joinNewest,
  preview,
  settleDates,
  type Arrived,
  type ChatMessage,
  type OutgoingMessage,
} from './message';

interface ChatPage {
  /** One page of messages. A full page must have at least ten, because a shorter page means that there are no older messages. */
  messages: ChatMessage[];
  /** The server's current time. */
  systime?: number;
}

/** Connects one kind of chat to its platform. */
export interface Chat<To = unknown> {
  /** Key under which the conversation is stored on this device. */
  name: string;
  /** Name of the registered outbox sender; see `createChatSender`. */
  sender: string;
  to: To;
  /** Loads the page of messages that comes before `held`, the messages loaded so far. If `held` is empty, loads the newest page. */
  load: (held: ChatMessage[]) => Promise<ChatPage>;
  /**
   * Subscribes to incoming messages: calls `take` for each one, and `refresh` if some
   * may have been missed. Returns a function that unsubscribes.
   */
  listen?: (take: (message: ChatMessage) => void, refresh: () => void) => () => void;
}

/** A message as shown in the chat. `entry` is its outbox entry, as long as the server hasn't accepted the message. */
export type ShownMessage = ChatMessage & { entry?: OutboxEntry<OutgoingMessage> };

const shortestPage = 10;
const mostKept = 200;
const longestQuote = 20;

const kept = deviceStore<ChatMessage[]>('chats', { isCache: true });

/**
 * Holds a conversation: shows the cached messages at once, then loads new ones, and
 * older ones on demand. Messages still in the outbox are included.
 */
export function useConversation<To>(chat: Chat<To>) {
  const cache = kept.of(currentAccountID());
  const outbox = useOutbox();
  const isOnTop = useIsOnTop();
  const held = shallowRef<ChatMessage[]>([]);
  const older = reactive({ isLoading: false, hasFailed: false, hasEnded: false });
  let clockOffset = 0;
  let isOpen = true;

  function hold(messages: ChatMessage[]) {
    held.value = messages;
    void cache.set(
      chat.name,
      messages.slice(-mostKept).map(({ taken: _, ...message }) => message),
    );
  }

  const waiting = outbox.follow<OutgoingMessage<To>, Arrived>(chat.name, ({ id, payload }, arrived) => {
    const { kind, date, duration, value } = payload;
    // If the chat was opened again before the reply, it has already loaded the platform's copy of this message.
    const copy = copyOf(payload, arrived.value, held.value);
    hold(join(held.value, [{ kind, date, duration, isOwn: true, taken: value, ...arrived, ...copy, sentAs: id }]));
    // Reload, because that copy may belong to an equal message sent just before.
    if (copy) loadNewest().catch(() => {});
  });

  async function load(before: ChatMessage[]) {
    const { messages, systime } = await chat.load(before);
    return { messages: messages.map((message) => ({ ...message, isPaged: true })), systime };
  }

  async function loadNewest(isCurrent = () => isOpen) {
    const { messages, systime } = await load([]);
    if (!isCurrent()) return;
    if (systime) clockOffset = systime + 100 - Date.now();
    const { all, hasGap } = joinNewest(settleDates(held.value, messages.at(-1)?.date), messages);
    if (messages.length < shortestPage) older.hasEnded = true;
    else if (hasGap) older.hasEnded = false;
    hold(all);
  }

  const page = usePage(async (isCurrent) => {
    const known = held.value.length ? [] : await cache.get(chat.name);
    if (!isCurrent()) return;
    if (known?.length) {
      // `join` finds the platform's copy of a message without an id only in its second list, so put those messages first.
      const withoutID = held.value.filter(({ id }) => id === undefined);
      const others = held.value.filter(({ id }) => id !== undefined);
      held.value = join(join(withoutID, known), others);
    }
    if (held.value.length || waiting.value.length) page.isLoaded = true;
    await loadNewest(isCurrent);
  });

  async function loadOlder() {
    if (older.isLoading || older.hasEnded) return;
    const stored = held.value.filter(({ id }) => id !== undefined);
    Object.assign(older, { isLoading: true, hasFailed: false });
    try {
      const { messages } = await load(stored);
      // Ignore these older messages if the ones loaded before were dropped during the
      // request (`loadNewest` does that when it finds a gap).
      if (!isOpen || !held.value.some(({ id }) => sameId(id, stored[0]?.id))) return;
      const all = join(held.value, messages);
      // A short page is the last one. Also stop if the page had no new messages, or loading would never end.
      if (messages.length < shortestPage || all.length === held.value.length) older.hasEnded = true;
      hold(all);
    } catch {
      older.hasFailed = true;
    } finally {
      older.isLoading = false;
    }
  }

  /** Outbox ids of messages that failed to send and were not found on the platform after a reload. Only these are shown as failed. */
  const lost = reactive(new Set<string>());
  const asShown = (entry: OutboxEntry<OutgoingMessage<To>>) =>
    entry.state === 'failed' && !lost.has(entry.id) ? { ...entry, state: 'sending' as const } : entry;

  const messages = computed((): ShownMessage[] =>
    [
      ...held.value,
      ...waiting.value.map((entry) => ({ ...entry.payload, isOwn: true, sentAs: entry.id, entry: asShown(entry) })),
    ].sort((one, other) => one.date - other.date),
  );

  const failed = computed(() => waiting.value.filter(({ state }) => state === 'failed'));
  watch(
    () => failed.value.map(({ id }) => id),
    async (ids, before = []) => {
      const news = ids.filter((id) => !before.includes(id));
      if (!news.length) return;
      news.forEach((id) => lost.delete(id));
      // Reload before showing a failure, because only the reply may have been lost, not the message.
      await loadNewest().catch(() => {});
      const stillFailed = failed.value.filter(({ id }) => news.includes(id));
      stillFailed.forEach(({ id }) => lost.add(id));
      // The outbox warns users who have left the chat. If the phone is in the background, they won't see the toast.
      if (!isOpen || !isOnTop() || document.hidden) return;
      usePrompt().showTip(stillFailed[0]?.msg);
      stillFailed.forEach(({ id }) => void outbox.markAsKnown(id));
    },
    { immediate: true },
  );

  /** If a failed message turns out to have arrived, removes it from the outbox so that it isn't sent again. */
  function discardArrived() {
    for (const { id, payload, steps } of failed.value) {
      const copy = copyOf(payload, payload.kind === 'text' ? payload.value : steps.upload, held.value);
      if (!copy) continue;
      hold(held.value.map((message) => (message === copy ? { ...copy, sentAs: id } : message)));
      void outbox.discard(id);
    }
  }
  watch([held, waiting], discardArrived);

  /** Sends a failed message again, unless the server has it. If that can't be checked, shows why and sends nothing. */
  async function resend(id: string) {
    // Show the message as being sent during the check.
    lost.delete(id);
    try {
      await loadNewest(() => true);
      discardArrived();
      await outbox.retry(id);
    } catch (error) {
      lost.add(id);
      showFailure(error);
    }
  }

  // If an entry has left the outbox but its message isn't in this chat, another browser tab sent it. Reload to get the message.
  watch(
    () => waiting.value.map(({ id }) => id),
    (ids, before) => {
      const isGone = (id: string) => !ids.includes(id) && !held.value.some(({ sentAs }) => sentAs === id);
      if (before.some(isGone)) loadNewest().catch(() => {});
    },
  );

  function send(content: Omit<OutgoingMessage, 'date' | 'after' | 'to'>) {
    const quote = beautySub(preview(content.kind, content.value).replace(/\s+/g, ' '), longestQuote);
    // Date the message after the last one shown, even if this device's clock is behind.
    const date = Math.max(Date.now() + clockOffset, (messages.value.at(-1)?.date ?? 0) + 1);
    const after = held.value.filter(({ id }) => id !== undefined).at(-1)?.date;
    return outbox.add<OutgoingMessage<To>>(
      chat.sender,
      chat.name,
      { ...content, date, after, to: chat.to },
      {
        isFile: content.kind !== 'text',
        warning: `消息“${quote}”可能没有发出，请打开对话查看`,
      },
    );
  }

  function take(message: ChatMessage) {
    const oldest = held.value.find(({ id }) => id !== undefined);
    // Ignore a message from before the loaded ones. Anybody can push its id again, and the messages after it would never load.
    // If the whole chat is loaded, take it: it is new, but arrived after a later one.
    if (oldest && message.date < oldest.date && !older.hasEnded) return;
    hold(join(settleDates(held.value, message.date), [message]));
  }

  const stop = chat.listen?.(take, () => {
    if (page.isLoaded) loadNewest().catch(() => {});
  });
  onScopeDispose(() => {
    isOpen = false;
    stop?.();
  });

  return reactive({ page, messages, older, loadOlder, send, resend });
}
