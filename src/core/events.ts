import { getCurrentScope, onScopeDispose } from 'vue';

/** A chat message that has just come, as far as everybody may know it. */
interface ChatNews {
  dialogueID?: string | number;
  [field: string]: unknown;
}

/** The events that travel through the whole app, with what they carry. */
export interface AppEvents {
  /** Home was entered again: the tab that shows brings itself up to date. */
  'enter.home': undefined;
  'home.selectTab': { tab: number };
  'message.chatMessageReceive': ChatNews;
  /** A system message has come. */
  'message.systemNotice': undefined;
  'notice.nomsgconfirm': string | number;
  /** The user has written a notice. */
  'notice.sent': undefined;
  'observation.refresh': undefined;
}

type Listener<K extends keyof AppEvents> = (payload: AppEvents[K]) => void;

const listeners = new Map<keyof AppEvents, Set<(payload: never) => void>>();

/** Listens until the returned function is called or the surrounding component ends. */
export function on<K extends keyof AppEvents>(event: K, listener: Listener<K>) {
  const set = listeners.get(event) ?? new Set();
  listeners.set(event, set.add(listener));
  const off = () => void set.delete(listener);
  if (getCurrentScope()) onScopeDispose(off);
  return off;
}

export function emit<K extends keyof AppEvents>(
  event: K,
  ...[payload]: AppEvents[K] extends undefined ? [] : [AppEvents[K]]
) {
  for (const listener of [...(listeners.get(event) ?? [])]) (listener as Listener<K>)(payload as AppEvents[K]);
}
