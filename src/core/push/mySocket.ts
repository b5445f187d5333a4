import { defineStore } from 'pinia';
import type { Socket } from 'socket.io-client';
import { onScopeDispose, shallowRef, watch } from 'vue';
import { appConf } from '../config/appConf';
import { useNavigation } from '../navigation';
import { onNotificationTap } from '../native/system';
import { useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import { useUser } from '../session';

const every = { check: 5_000, announce: 30_000 };
const offlineTipAfter = 40_000;

type Listener = (...args: unknown[]) => void;

/**
 * The app's single connection to the push server. Screens send and listen through it;
 * their listeners survive reconnects and changes of server.
 */
export const useMySocket = defineStore('mySocket', () => {
  const socket = shallowRef<Socket>();
  const listeners = new Map<string, Set<Listener>>();
  const account = useUser();
  let offlineTip: ReturnType<typeof setTimeout> | undefined;
  let setUps = 0;

  const { push } = useAppProfile();
  const myID = () => account.info && push?.announcedId(account.info);
  const isSignedIn = () => Boolean(myID());

  /**
   * Tells the push server whose connection this is. Does nothing while the line is down, because the library would keep
   * each announcement and later send them all at once.
   */
  function announce() {
    if (isSignedIn() && socket.value?.connected)
      socket.value.emit('socketMap', { myID: myID(), ssk: account.user.ssk });
  }

  async function initSocket() {
    const setUp = ++setUps;
    socket.value?.close();
    socket.value = undefined;
    if (!isSignedIn()) return;
    // If the library fails to load, the next periodic check tries again.
    const library = await import('./connect').catch(() => undefined);
    if (!library || setUp !== setUps) return;
    const connection = library.connect(appConf.socket, {
      ...(push?.identifies && { query: { uid: myID(), ssk: account.user.ssk } }),
      transports: ['websocket', 'polling'],
      tryAllTransports: true,
      forceNew: true,
    });
    connection.on('connect', () => {
      clearTimeout(offlineTip);
      announce();
      hear('connect');
    });
    connection.on('disconnect', () => {
      clearTimeout(offlineTip);
      offlineTip = setTimeout(() => {
        if (!navigator.onLine) usePrompt().showTip('当前网络不可用，请检查网络');
      }, offlineTipAfter);
    });
    connection.on('msg', (message, acknowledge) => {
      if (typeof acknowledge === 'function') acknowledge();
      // Ignore a message with a `Type`: the server has relayed it from another user, who could pose as the school.
      if (!message?.Type) push?.receive?.(message);
    });
    connection.onAny(hear);
    socket.value = connection;
  }

  function hear(event: string, ...args: unknown[]) {
    for (const listener of [...(listeners.get(event) ?? [])]) listener(...args);
  }

  function reconnect() {
    if (isSignedIn() && socket.value?.disconnected) socket.value.connect();
  }

  const timers = [
    setInterval(() => (socket.value ? reconnect() : isSignedIn() && initSocket()), every.check),
    setInterval(announce, every.announce),
  ];
  const onResume = () => setTimeout(reconnect, 500);
  window.addEventListener('online', reconnect);
  document.addEventListener('resume', onResume);
  onScopeDispose(() => {
    timers.forEach(clearInterval);
    window.removeEventListener('online', reconnect);
    document.removeEventListener('resume', onResume);
    socket.value?.close();
  });

  watch(myID, () => setTimeout(initSocket, 100), { immediate: true });
  watch(() => appConf.socket, initSocket);
  (push?.onTap ?? onNotificationTap)(({ mtype, content }) => {
    const target = mtype === undefined ? undefined : push?.notificationLink?.(mtype, content);
    if (target) void useNavigation().open(target);
  });

  /**
   * Listens to an event of the push server. Returns a function that removes the listener.
   * The event "connect" fires on every new connection. Use it to rejoin Socket.IO rooms.
   */
  function listen(event: string, listener: Listener) {
    const set = listeners.get(event) ?? new Set();
    listeners.set(event, set.add(listener));
    return () => void set.delete(listener);
  }

  const send = (event: string, message: object) => socket.value?.emit(event, message);

  return { socket, initSocket, listen, send };
});
