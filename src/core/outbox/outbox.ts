import { defineStore } from 'pinia';
import { computed, getCurrentScope, onScopeDispose, reactive, toRaw, watch, type ComputedRef } from 'vue';
import { appTips, useProfile } from '../profile';
import { RequestFailure } from '../requests/types';
import { currentAccount, deviceStore } from '../storage';
import { senders } from './senders';

/** Something that is to reach a platform, and how far it is. */
export interface OutboxEntry<Payload = unknown> {
  id: string;
  sender: string;
  /** What shares a channel is sent in the order in which it was added; files go beside the rest. */
  channel: string;
  isFile?: boolean;
  /** Entries of one lane wait for each other only. */
  lane?: string;
  payload: Payload;
  created: number;
  /** Waits for its turn or the network, is on its way, or waits for the user's word. */
  state: 'waiting' | 'sending' | 'failed';
  /** Why it failed, for the user. */
  msg?: string;
  /** Results of the steps that are done. */
  steps: Record<string, unknown>;
}

interface Kept extends OutboxEntry {
  /** A step that must not be repeated unasked, and whose end is not known. */
  begun?: string;
  attempts: number;
  /** The user wants it no longer, though it was on its way. */
  isGivenUp?: boolean;
}

type Listener = (entry: OutboxEntry, result: unknown) => void;

/** What waits for one another: a file that takes its time holds up only other files. */
const laneOf = ({ channel, lane, isFile }: OutboxEntry) => [channel, lane, isFile && 'files'].filter(Boolean).join('/');

const store = deviceStore<Kept>('outbox');
const firstPause = 5000;
const mostAttempts = 7;

/** How a page finds what it did not send itself: nobody knows what became of a step that was begun. */
const foundState = ({ begun, state, msg }: Kept): Pick<Kept, 'state' | 'msg'> =>
  (begun ? { state: 'failed', msg: appTips().noNetwork } : { state: state === 'failed' ? state : 'waiting', msg });

/** Only one page of this app at a time sends what they all see. */
const alone = <T>(name: string, action: () => Promise<T>): Promise<T> =>
  (navigator.locks ? navigator.locks.request(`${useProfile().storagePrefix}outbox-${name}`, action) as Promise<T> : action());

/**
 * Sends what the signed-in account has to send: once, in order, also when the app was
 * closed or the network gone meanwhile. Unsent entries survive a sign-out and go on when
 * their account returns.
 */
export const useOutbox = defineStore('outbox', () => {
  const entries = reactive<Kept[]>([]);
  const listeners = new Map<string, Set<Listener>>();
  /** Ids of retried entries that the store still has as failed. Their lanes wait, because `send` would undo the retry. */
  const retrying = new Set<string>();
  let lastCreated = 0;

  /** Ends with the account's session; requests of an ended session may never settle. */
  let session = {
    uid: '',
    /** Lanes at work; true where somebody has asked for more meanwhile. */
    running: new Map<string, boolean>(),
    end: () => {},
    ended: Promise.resolve(),
  };

  const save = async (uid: string, entry: Kept) => void (entry.isGivenUp || await store.of(uid).set(entry.id, entry));

  /** Hands an entry to its sender. False when its lane has to pause. */
  async function send(entry: Kept, own: typeof session): Promise<boolean> {
    const { uid } = own;
    // Another page may have sent it, or tried to.
    const present = await store.of(uid).get(entry.id);
    if (!present) {
      drop(entry);
      return true;
    }
    Object.assign(entry, { steps: present.steps, ...foundState(present) });
    if (entry.state === 'failed') return true;
    Object.assign(entry, { state: 'sending', msg: undefined });

    async function step<T>(name: string, action: () => Promise<T>, { once = false } = {}): Promise<T> {
      // It would go out in the name of whoever has signed in since; it waits for its own account.
      if (own !== session) return new Promise(() => {});
      if (entry.isGivenUp) throw new RequestFailure('silent');
      if (name in entry.steps) return entry.steps[name] as T;
      if (once) {
        entry.begun = name;
        await save(uid, entry);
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
      for (const listener of listeners.get(entry.channel) ?? []) listener(entry, result);
      return true;
    } catch (error) {
      return own !== session || await takeFailure(entry, uid, error);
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
    await save(uid, entry);
    if (mayRepeat) setTimeout(() => void run(laneOf(entry)), firstPause * 2 ** (entry.attempts - 1));
    return !mayRepeat;
  }

  function drop(entry: Kept) {
    const place = entries.findIndex(({ id }) => id === entry.id);
    if (place >= 0) entries.splice(place, 1);
  }

  /** The entry whose turn it is, if it can go now. */
  function nextOf(lane: string) {
    const entry = entries.find((one) => laneOf(one) === lane && one.state === 'waiting');
    return entry && !retrying.has(entry.id) && navigator.onLine && senders.has(entry.sender) ? entry : undefined;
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
    const own = session = { uid, running: new Map(), end, ended };
    entries.length = 0;
    const kept = await store.of(uid).entries();
    if (own !== session) return;
    const added = new Set(entries.map(({ id }) => id));
    entries.unshift(...kept.filter(([id]) => !added.has(id)).map(([, entry]): Kept => ({
      ...entry, ...foundState(entry), begun: undefined,
    })));
    runAll();
  }

  /** Takes something to be sent. It is kept on the device once this resolves. */
  async function add<Payload>(sender: string, channel: string, payload: Payload, { isFile, lane }: Pick<OutboxEntry, 'isFile' | 'lane'> = {}): Promise<OutboxEntry<Payload>> {
    const created = lastCreated = Math.max(Date.now(), lastCreated + 1);
    const { uid } = session;
    entries.push({ id: String(created), sender, channel, isFile, lane, payload, created, state: 'waiting', steps: {}, attempts: 0 });
    const entry = entries.at(-1)!;
    await save(uid, entry);
    void run(laneOf(entry));
    return entry as OutboxEntry<Payload>;
  }

  /** Sends a failed entry again, at the user's word. */
  async function retry(id: string) {
    const entry = entries.find((one) => one.id === id);
    if (!entry || entry.state === 'sending' || retrying.has(id)) return;
    const { uid } = session;
    // Change the state at once, so that the user sees that the tap was taken.
    Object.assign(entry, { state: 'waiting', attempts: 0, msg: undefined });
    retrying.add(id);
    // If the store has it no longer, another page has sent it.
    if (await store.of(uid).get(id)) await save(uid, entry);
    else drop(entry);
    retrying.delete(id);
    await run(laneOf(entry));
  }

  /** Gives up an entry. One that is on its way stops before its next step. */
  async function discard(id: string) {
    const entry = entries.find((one) => one.id === id);
    if (!entry) return;
    entry.isGivenUp = true;
    drop(entry);
    await store.of(session.uid).remove(id);
  }

  /** What a channel has still to send. `sent` hears of each entry that has arrived, until the component ends. */
  function follow<Payload, Result = unknown>(channel: string, sent?: (entry: OutboxEntry<Payload>, result: Result) => void): ComputedRef<OutboxEntry<Payload>[]> {
    if (sent) {
      const set = listeners.get(channel) ?? new Set();
      listeners.set(channel, set.add(sent as Listener));
      if (getCurrentScope()) onScopeDispose(() => set.delete(sent as Listener));
    }
    return computed(() => entries.filter((entry) => entry.channel === channel) as OutboxEntry<Payload>[]);
  }

  watch(currentAccount, (uid) => void open(uid), { immediate: true, flush: 'sync' });
  watch(() => senders.size, runAll);
  window.addEventListener('online', runAll);
  document.addEventListener('resume', runAll);
  onScopeDispose(() => {
    session.end();
    window.removeEventListener('online', runAll);
    document.removeEventListener('resume', runAll);
  });

  return { add, retry, discard, follow };
});
