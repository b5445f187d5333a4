import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue';
import { useOutbox, type OutboxEntry } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { currentAccount, deviceStore } from '@/core/storage';
import { usePage } from '@/ui/frame/usePage';
import { copyOf, join, joinNewest, settleDates, type Arrived, type ChatMessage, type Draft } from './message';

interface ChatPage {
  /** At most as many as the platform was asked for, ten or more. */
  messages: ChatMessage[];
  /** The server's clock. */
  systime?: number;
}

/** How one kind of chat reaches its platform. */
export interface Chat<To = unknown> {
  /** Under which the conversation is kept on this device. */
  name: string;
  /** Who sends its messages: see `chatSender`. */
  sender: string;
  to: To;
  /** The messages before those held, which are the newest without a gap; the newest of all when none are held. */
  load: (held: ChatMessage[]) => Promise<ChatPage>;
  /** Tells what others write, and when some of it may have been missed. Returns how to stop. */
  listen?: (take: (message: ChatMessage) => void, refresh: () => void) => () => void;
}

/** A message as it is shown: one that has not arrived carries its entry of the outbox. */
export type ShownMessage = ChatMessage & { entry?: OutboxEntry<Draft> };

const shortestPage = 10;
const mostKept = 200;

const kept = deviceStore<ChatMessage[]>('chats', { isCache: true });

/**
 * A conversation: what the device knows of it at once, then what is new, older messages
 * on demand, and what is still to be sent.
 */
export function useConversation<To>(chat: Chat<To>) {
  const cache = kept.of(currentAccount());
  const outbox = useOutbox();
  const held = shallowRef<ChatMessage[]>([]);
  const older = reactive({ isLoading: false, hasFailed: false, hasEnded: false });
  let clockOffset = 0;
  let isOpen = true;

  function hold(messages: ChatMessage[]) {
    held.value = messages;
    void cache.set(chat.name, messages.slice(-mostKept).map(({ taken: _, ...message }) => message));
  }

  const waiting = outbox.follow<Draft<To>, Arrived>(chat.name, ({ id, payload }, arrived) => {
    const { kind, date, duration, value } = payload;
    hold(join(held.value, [{ kind, date, duration, isOwn: true, sentAs: id, taken: value, ...arrived }]));
  });

  async function loadNewest(isCurrent = () => isOpen) {
    const { messages, systime } = await chat.load([]);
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
    if (known?.length) held.value = join(known, held.value);
    if (held.value.length || waiting.value.length) page.isLoaded = true;
    await loadNewest(isCurrent);
  });

  async function loadOlder() {
    if (older.isLoading || older.hasEnded) return;
    const stored = held.value.filter(({ id }) => id !== undefined);
    Object.assign(older, { isLoading: true, hasFailed: false });
    try {
      const { messages } = await chat.load(stored);
      // A gap has been found meanwhile, and these would lie beyond it.
      if (!isOpen || !held.value.some(({ id }) => sameId(id, stored[0]?.id))) return;
      const all = join(held.value, messages);
      // Nothing new: asking on would never end.
      if (messages.length < shortestPage || all.length === held.value.length) older.hasEnded = true;
      hold(all);
    } catch {
      older.hasFailed = true;
    } finally {
      older.isLoading = false;
    }
  }

  /** Messages that failed, and that the platform does not have either. */
  const lost = reactive(new Set<string>());
  const asShown = (entry: OutboxEntry<Draft<To>>) => (entry.state === 'failed' && !lost.has(entry.id) ? { ...entry, state: 'sending' as const } : entry);

  const messages = computed((): ShownMessage[] => [
    ...held.value,
    ...waiting.value.map((entry) => ({ ...entry.payload, isOwn: true, sentAs: entry.id, entry: asShown(entry) })),
  ].sort((one, other) => one.date - other.date));

  const failed = computed(() => waiting.value.filter(({ state }) => state === 'failed'));
  watch(() => failed.value.map(({ id }) => id), async (ids, before = []) => {
    const news = ids.filter((id) => !before.includes(id));
    if (!news.length) return;
    news.forEach((id) => lost.delete(id));
    // The answer may have been lost, not the message.
    await loadNewest().catch(() => {});
    const stillFailed = failed.value.filter(({ id }) => news.includes(id));
    stillFailed.forEach(({ id }) => lost.add(id));
    if (isOpen) usePrompt().showTip(stillFailed[0]?.msg);
  }, { immediate: true });

  // What was cut off may have arrived all the same: nobody needs to send it again.
  watch([held, waiting], () => {
    for (const { id, payload, steps } of failed.value) {
      const copy = copyOf(payload, payload.kind === 'text' ? payload.value : steps.upload, held.value);
      if (!copy) continue;
      hold(held.value.map((message) => (message === copy ? { ...copy, sentAs: id } : message)));
      void outbox.discard(id);
    }
  });

  // One that another page of this app has sent is known to the platform only.
  watch(() => waiting.value.map(({ id }) => id), (ids, before) => {
    const isGone = (id: string) => !ids.includes(id) && !held.value.some(({ sentAs }) => sentAs === id);
    if (before.some(isGone)) loadNewest().catch(() => {});
  });

  function send(content: Omit<Draft, 'date' | 'after' | 'to'>) {
    // Whatever this device's clock says, it comes after what has been read.
    const date = Math.max(Date.now() + clockOffset, (messages.value.at(-1)?.date ?? 0) + 1);
    const after = held.value.filter(({ id }) => id !== undefined).at(-1)?.date;
    return outbox.add<Draft<To>>(chat.sender, chat.name, { ...content, date, after, to: chat.to }, { isFile: content.kind !== 'text' });
  }

  const stop = chat.listen?.(
    (message) => hold(join(settleDates(held.value, message.date), [message])),
    () => {
      if (page.isLoaded) loadNewest().catch(() => {});
    },
  );
  onScopeDispose(() => {
    isOpen = false;
    stop?.();
  });

  return reactive({ page, messages, older, loadOlder, send });
}
