import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue';
import { useIsOnTop } from '@/core/navigation';
import { useOutbox, type OutboxEntry } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { createQueue } from '@/core/queue';
import { showFailure } from '@/core/requests';
import { watchSignOut } from '@/core/session';
import { currentAccountID, deviceStore } from '@/core/storage';
import { beautySub } from '@/core/text/beautySub';
import { usePage } from '@/ui/frame/usePage';
import {
  copyOf,
  join,
  joinNews,
  overlap,
  preview,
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
  const stillSignedIn = watchSignOut();
  let clockOffset = 0;
  let isOpen = true;

  const history = () => held.value.filter(({ inHistory }) => inHistory);

  function hold(messages: ChatMessage[]) {
    // Drop what is older than the history, because messages may be missing in between. Scrolling up loads all of them.
    const start = older.hasEnded ? undefined : messages.find(({ inHistory }) => inHistory);
    held.value = start ? messages.filter(({ date }) => date >= start.date) : messages;
    // Don't cache after the user has left, because the chat may be open again, and the cache then belongs to that visit.
    if (!isOpen) return;
    // If this dropped a message that was written offline, reload, because the platform's copy has a later date.
    if (start && messages.some(({ date, taken }) => taken && date < start.date)) refresh().catch(() => {});
    void cache.set(
      chat.name,
      held.value.slice(-mostKept).map(({ taken: _, ...message }) => message),
    );
  }

  const waiting = outbox.follow<OutgoingMessage<To>, Arrived>(chat.name, ({ id, payload }, arrived) => {
    const { kind, date, duration, value } = payload;
    // If the chat was opened again before the reply, it has already loaded the platform's copy of this message.
    const copy = copyOf(payload, arrived.value, held.value);
    hold(join(held.value, [{ kind, date, duration, isOwn: true, taken: value, ...arrived, ...copy, sentAs: id }]));
    // Reload, because that copy may belong to an equal message sent just before.
    if (copy) refresh().catch(() => {});
  });

  /** Pages load one after another, because each continues the history that is there by then. */
  const pages = createQueue();
  let nextRefresh: Promise<void> | undefined;

  /** Loads the newest messages. Whoever asks while a refresh still waits in the queue shares that one. */
  const refresh = () =>
    (nextRefresh ??= pages.add(() => {
      nextRefresh = undefined;
      return loadNewest();
    }));

  /** Loads the page before `run`, a part of the chat without gaps, or the newest page if `run` is empty. */
  async function load(run: ChatMessage[]) {
    // The page may have waited in the queue. Don't load it as the next user.
    await stillSignedIn();
    const { messages, systime } = await chat.load(run);
    if (systime) clockOffset = systime + 100 - Date.now();
    // Some platforms find an older page by counting back from their newest message. If new ones have arrived, the page repeats
    // messages of `run`, or has newer ones. Skip both.
    const isOlder = (message: ChatMessage) =>
      !run.length || (message.date <= run.at(-1)!.date && !overlap(run, [message]));
    const news = messages.filter(isOlder).map((message) => ({ ...message, inHistory: true }));
    return { messages: join([], news), isOldest: messages.length < shortestPage };
  }

  async function loadNewest() {
    let page = await load([]);
    let run = page.messages;
    // If all that is known of a page was pushed or sent, the history may end just before it, so load the page before it, too.
    while (!page.isOldest && overlap(held.value, page.messages) && !overlap(history(), page.messages)) {
      page = await load(run).catch((error: unknown) => {
        // If all of these messages were known, nothing shows that any are missing. Keep the history.
        if (join(held.value, run).length === held.value.length) throw error;
        return { messages: [], isOldest: false };
      });
      run = join(run, page.messages);
    }
    // If these messages don't reach back to the history, some are missing in between. A new history begins with them.
    const isJoined = !run.length || overlap(history(), run);
    older.hasEnded = page.isOldest || (isJoined && older.hasEnded);
    const rest = isJoined ? held.value : held.value.filter(({ inHistory }) => !inHistory);
    hold(joinNews(rest, run));
  }

  const opening = pages.add(async () => {
    const known = await cache.get(chat.name);
    // `join` finds the platform's copy of a message without an id only in its second list, so put those messages first.
    const withoutID = held.value.filter(({ id }) => id === undefined);
    const others = held.value.filter(({ id }) => id !== undefined);
    if (known) hold(join(join(withoutID, known), others));
  });

  const page = usePage(async () => {
    await opening;
    if (held.value.length || waiting.value.length) page.isLoaded = true;
    await refresh();
  });

  async function loadOlder() {
    if (older.isLoading || older.hasEnded) return;
    Object.assign(older, { isLoading: true, hasFailed: false });
    await pages.add(async () => {
      try {
        if (older.hasEnded || !isOpen) return;
        const newest = history().at(-1);
        if (!newest) return await loadNewest();
        const { messages, isOldest } = await load(history());
        hold(join(held.value, messages));
        if (isOldest) older.hasEnded = true;
        else if (!messages.length) {
          // If a full page has nothing older, new messages have shifted it (see `load`), so load those. If there are none, stop,
          // or loading would never end.
          await loadNewest();
          if (history().at(-1)?.date === newest.date) older.hasEnded = true;
        }
      } catch {
        older.hasFailed = true;
      } finally {
        // Hide the spinner together with the new messages, or the list jumps.
        older.isLoading = false;
      }
    });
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
      await refresh().catch(() => {});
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
      await refresh();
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
      if (before.some(isGone)) refresh().catch(() => {});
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

  const take = (message: ChatMessage) => hold(joinNews(held.value, [message]));

  const stop = chat.listen?.(take, () => void refresh().catch(() => {}));
  onScopeDispose(() => {
    isOpen = false;
    stop?.();
  });

  return reactive({ page, messages, older, loadOlder, send, resend });
}
