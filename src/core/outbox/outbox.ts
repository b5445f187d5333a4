import { defineStore } from 'pinia';
import {
  computed,
  getCurrentScope,
  onScopeDispose,
  reactive,
  shallowReactive,
  toRaw,
  watch,
  type ComputedRef,
} from 'vue';
import { useIsOnTop } from '../navigation';
import { appTips, useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import { RequestFailure } from '../requests/types';
import { currentAccountID, deviceStore } from '../storage';
import { senders } from './senders';

/** A payload to be sent to a platform, with its progress. */
export interface OutboxEntry<Payload = unknown> {
  id: string;
  sender: string;
  /**
   * Name of the entry's queue, such as one chat. Its entries are sent in the order they
   * were added. Files and entries with a `lane` are queued separately.
   */
  channel: string;
  isFile?: boolean;
  /** Name of a separate queue within the channel. Entries of a lane wait only for each other. */
  lane?: string;
  /** Shown in a dialog if the entry fails while no open screen follows its channel. */
  warning?: string;
  payload: Payload;
  created: number;
  /**
   * - `waiting`: queued, or waiting for the network.
   * - `sending`: in flight.
   * - `failed`: not sent again unless the user retries it.
   */
  state: 'waiting' | 'sending' | 'failed';
  /** The error message to show to the user. */
  msg?: string;
  /** Results of the completed steps, by step name. */
  steps: Record<string, unknown>;
}

interface Kept extends OutboxEntry {
  /** Name of a `once` step that was started and whose outcome is unknown. It must not be retried automatically. */
  begun?: string;
  attempts: number;
  /** True if the user knows that the entry has failed. */
  isKnown?: boolean;
  /** True if the user has discarded the entry, possibly while it was in flight. */
  isGivenUp?: boolean;
}

type Listener = (entry: OutboxEntry, result: unknown) => void;

/** Returns the key of an entry's lane (its queue). Files get a separate lane, so that a slow upload blocks only other files. */
const laneOf = ({ channel, lane, isFile }: OutboxEntry) => [channel, lane, isFile && 'files'].filter(Boolean).join('/');

const store = deviceStore<Kept>('outbox');
const firstPause = 5000;
const mostAttempts = 7;
const mostWarnings = 3;

/** Returns the state of an entry read from storage. If a `once` step was started, its outcome is unknown, so the entry counts as failed. */
const foundState = ({ begun, state, msg }: Kept): Pick<Kept, 'state' | 'msg'> =>
  begun ? { state: 'failed', msg: appTips().noNetwork } : { state: state === 'failed' ? state : 'waiting', msg };

/** Runs `action` under a lock that all browser tabs of this app share, so that two tabs don't send the same stored entry. */
const alone = <T>(name: string, action: () => Promise<T>): Promise<T> =>
  navigator.locks
    ? (navigator.locks.request(`${useAppProfile().storagePrefix}outbox-${name}`, action) as Promise<T>)
    : action();

/**
 * Sends the signed-in account's entries, even if the app was closed or offline meanwhile.
 * After a lost reply a step is sent again, and so may arrive twice, unless it has `{ once: true }`.
 * A lane's entries are sent in order, but later ones overtake an entry that has failed.
 * Unsent entries survive a sign-out and are sent when their account signs in again.
 */
export const useOutbox = defineStore('outbox', () => {
  const entries = reactive<Kept[]>([]);
  const listeners = new Map<string, Set<Listener>>();
  const followers = shallowReactive(new Set<{ channel: string; isOnTop: () => boolean }>());
  /**
   * Ids of entries that the user has retried but that are still stored as failed.
   * Their lanes wait until the retry is saved, because `send` rereads the stored state.
   */
  const retrying = new Set<string>();
  let lastCreated = 0;

  /**
   * Sending state for the signed-in account, replaced when the account changes.
   * `end()` resolves `ended`, which releases the lanes' locks even if a request of the old account never settles.
   */
  let session = {
    uid: '',
    /** The lanes that are being sent. A lane's value is true if `run` was called for it again meanwhile. */
    running: new Map<string, boolean>(),
    end: () => {},
    ended: Promise.resolve(),
  };

  const save = async (uid: string, entry: Kept) => void (entry.isGivenUp || (await store.of(uid).set(entry.id, entry)));

  /** Saves a changed entry. If it is no longer in storage, another browser tab has sent it. */
  async function update(uid: string, entry: Kept) {
    if (await store.of(uid).get(entry.id)) await save(uid, entry);
    else drop(entry);
  }

  /** Passes an entry to its sender. Returns false if its lane must pause until a retry. */
  async function send(entry: Kept, own: typeof session): Promise<boolean> {
    const { uid } = own;
    // Reread the entry from storage, because another browser tab may have sent it or tried to.
    const present = await store.of(uid).get(entry.id);
    if (!present) {
      drop(entry);
      return true;
    }
    Object.assign(entry, { steps: present.steps, begun: undefined, ...foundState(present) });
    if (entry.state === 'failed') return true;
    Object.assign(entry, { state: 'sending', msg: undefined });

    async function step<T>(name: string, action: () => Promise<T>, { once = false } = {}): Promise<T> {
      // If the account has changed, stop here, or the step would be sent as the new
      // account. The entry stays stored for its own account.
      if (own !== session) return new Promise(() => {});
      if (entry.isGivenUp) throw new RequestFailure('silent');
      if (name in entry.steps) return entry.steps[name] as T;
      if (once) {
        entry.begun = name;
        await save(uid, entry);
        // The account may have changed while the entry was being saved.
        if (own !== session) return new Promise(() => {});
      }
      const result = await action();
      entry.steps[name] = result;
      entry.begun = undefined;
      if (own === session) await save(uid, entry);
      return result;
    }

    try {
      const result = await senders.get(entry.sender)!(toRaw(entry).payload, step);
      await store.of(uid).remove(entry.id);
      drop(entry);
      if (own !== session) return true;
      for (const listener of listeners.get(entry.channel) ?? []) {
        try {
          listener(entry, result);
        } catch (error) {
          // A screen's fault must not mark the entry as failed, because it has arrived.
          console.error(error);
        }
      }
      return true;
    } catch (error) {
      return own !== session || (await takeFailure(entry, uid, error));
    }
  }

  async function takeFailure(entry: Kept, uid: string, error: unknown) {
    if (entry.isGivenUp) return true;
    if (!(error instanceof RequestFailure)) console.error(error);
    const isLost = error instanceof RequestFailure && error.kind === 'transport';
    entry.attempts++;
    const mayRepeat = isLost && !entry.begun && entry.attempts < mostAttempts;
    entry.state = mayRepeat ? 'waiting' : 'failed';
    entry.msg = error instanceof RequestFailure ? error.msg : '发送失败';
    entry.begun = undefined;
    await update(uid, entry);
    if (mayRepeat) setTimeout(() => void run(laneOf(entry)), firstPause * 2 ** (entry.attempts - 1));
    return !mayRepeat;
  }

  function drop(entry: Kept) {
    const place = entries.findIndex(({ id }) => id === entry.id);
    if (place >= 0) entries.splice(place, 1);
  }

  /**
   * Returns the lane's next waiting entry, provided the device is online and the entry's sender is registered.
   * An interrupted entry needs neither, because `send` only marks it as failed.
   */
  function nextOf(lane: string) {
    const entry = entries.find((one) => laneOf(one) === lane && one.state === 'waiting');
    if (!entry || retrying.has(entry.id)) return undefined;
    return entry.begun || (navigator.onLine && senders.has(entry.sender)) ? entry : undefined;
  }

  async function run(lane: string): Promise<void> {
    const own = session;
    if (own.running.has(lane)) {
      own.running.set(lane, true);
      return;
    }
    if (!nextOf(lane)) return;
    own.running.set(lane, false);
    async function sendAll() {
      for (let entry = nextOf(lane); entry && own === session; entry = nextOf(lane)) {
        if (!(await send(entry, own))) return;
      }
    }
    await alone(`${own.uid}-${lane}`, () => Promise.race([sendAll(), own.ended]));
    const isWantedAgain = own.running.get(lane);
    own.running.delete(lane);
    if (isWantedAgain && own === session) await run(lane);
  }

  const runAll = () => new Set(entries.map(laneOf)).forEach((lane) => void run(lane));

  async function open(uid: string) {
    session.end();
    let end = () => {};
    const ended = new Promise<void>((resolve) => {
      end = resolve;
    });
    const own = (session = { uid, running: new Map(), end, ended });
    entries.length = 0;
    const kept = await store.of(uid).entries();
    if (own !== session) return;
    const added = new Set(entries.map(({ id }) => id));
    entries.unshift(
      ...kept
        .filter(([id]) => !added.has(id))
        // An entry with a started step stays `waiting` until `send` has its lane's lock, because another browser tab may be sending it.
        .map(([, entry]): Kept => ({ ...entry, state: entry.state === 'failed' ? 'failed' : 'waiting' })),
    );
    runAll();
  }

  /** Queues a payload. Resolves once it is stored on the device, not when it is sent. */
  async function add<Payload>(
    sender: string,
    channel: string,
    payload: Payload,
    { isFile, lane, warning }: Pick<OutboxEntry, 'isFile' | 'lane' | 'warning'> = {},
  ): Promise<OutboxEntry<Payload>> {
    const created = (lastCreated = Math.max(Date.now(), lastCreated + 1));
    const { uid } = session;
    entries.push({
      id: String(created),
      sender,
      channel,
      isFile,
      lane,
      warning,
      payload,
      created,
      state: 'waiting',
      steps: {},
      attempts: 0,
    });
    const entry = entries.at(-1)!;
    await save(uid, entry);
    void run(laneOf(entry));
    return entry as OutboxEntry<Payload>;
  }

  /** Sends a failed entry again when the user asks for it. */
  async function retry(id: string) {
    const entry = entries.find((one) => one.id === id);
    if (!entry || entry.state === 'sending' || retrying.has(id)) return;
    const { uid } = session;
    // Change the state before saving, so that the user gets immediate feedback.
    Object.assign(entry, { state: 'waiting', attempts: 0, msg: undefined, isKnown: undefined });
    retrying.add(id);
    await update(uid, entry);
    retrying.delete(id);
    await run(laneOf(entry));
  }

  /** Removes an entry. If it is in flight, it stops before its next step. */
  async function discard(id: string) {
    const entry = entries.find((one) => one.id === id);
    if (!entry) return;
    entry.isGivenUp = true;
    drop(entry);
    await store.of(session.uid).remove(id);
  }

  /** Call this once a screen has told the user that the entry failed, so that no dialog follows. */
  async function markAsKnown(id: string) {
    const entry = entries.find((one) => one.id === id);
    if (!entry) return;
    entry.isKnown = true;
    await update(session.uid, entry);
  }

  /**
   * Returns a channel's unsent entries as a reactive list. Until the component is
   * unmounted, `sent` is called whenever an entry has been sent.
   */
  function follow<Payload, Result = unknown>(
    channel: string,
    sent?: (entry: OutboxEntry<Payload>, result: Result) => void,
  ): ComputedRef<OutboxEntry<Payload>[]> {
    if (getCurrentScope()) {
      const follower = { channel, isOnTop: useIsOnTop() };
      followers.add(follower);
      onScopeDispose(() => followers.delete(follower));
    }
    if (sent) {
      const set = listeners.get(channel) ?? new Set();
      listeners.set(channel, set.add(sent as Listener));
      if (getCurrentScope()) onScopeDispose(() => set.delete(sent as Listener));
    }
    return computed(() => entries.filter((entry) => entry.channel === channel) as OutboxEntry<Payload>[]);
  }

  /** The failed entries that the user must still be warned about. A screen on top reports its channel's failures itself. */
  const unreported = computed(() =>
    entries.filter(
      ({ state, warning, isKnown, channel }) =>
        state === 'failed' &&
        warning &&
        !isKnown &&
        ![...followers].some((follower) => follower.channel === channel && follower.isOnTop()),
    ),
  );

  /** Returns the text of the dialog. After a long disconnection many entries fail, so it shows only the first warnings. */
  function warningText() {
    const warnings = [...new Set(unreported.value.map(({ warning }) => warning))];
    const rest = warnings.length > mostWarnings ? [`……共${warnings.length}条`] : [];
    return [...warnings.slice(0, mostWarnings), ...rest].join('\n');
  }

  watch(
    () => unreported.value.length > 0,
    (isNeeded, _before, onCleanup) => {
      if (!isNeeded) return;
      const onRead = () => unreported.value.forEach(({ id }) => void markAsKnown(id));
      const dialog = usePrompt().open({
        // A component, so that entries that fail later are added to the open dialog.
        body: warningText,
        isUnrelated: true,
        buttons: [{ text: '知道了', isMain: true, action: onRead }],
        onDismissed: onRead,
      });
      onCleanup(dialog.close);
    },
  );

  watch(currentAccountID, (uid) => void open(uid), { immediate: true, flush: 'sync' });
  window.addEventListener('online', runAll);
  document.addEventListener('resume', runAll);
  onScopeDispose(() => {
    session.end();
    window.removeEventListener('online', runAll);
    document.removeEventListener('resume', runAll);
  });

  return { add, retry, discard, markAsKnown, follow };
});
