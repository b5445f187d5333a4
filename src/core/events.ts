import { getCurrentScope, onScopeDispose } from 'vue';

/** An incoming chat message; only the fields that all listeners can rely on are typed. */
interface ChatNews {
  dialogueID?: string | number;
  [field: string]: unknown;
}

/** App-wide events and their payloads. */
export interface AppEvents {
  /** The user has returned to the home screen: the visible tab should refresh. */
  'enter.home': undefined;
  'home.selectTab': { tab: number };
  'message.chatMessageReceive': ChatNews;
  /** A system message has arrived. */
  'message.systemNotice': undefined;
  'notice.nomsgconfirm': string | number;
  /** The user has sent a notice. */
  'notice.sent': undefined;
  'observation.refresh': undefined;
}

type Listener<K extends keyof AppEvents> = (payload: AppEvents[K]) => void;

const listeners = new Map<keyof AppEvents, Set<(payload: never) => void>>();

/** Adds a listener. It is removed when the returned function is called or the calling component is unmounted. */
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
