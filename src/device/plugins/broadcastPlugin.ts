import { hasNative, send, subscribe } from '@/core/native/channel';

const service = 'BroadcastPlugin';

/** Receives Android broadcasts from other apps on the phone. */
export const broadcastPlugin = {
  isThere: () => hasNative(service),

  /** Calls back with every broadcast of that name, until the returned function is called. */
  listen(name: string, onBroadcast: () => void) {
    subscribe(service, 'listen', [name], onBroadcast);
    return () => send(service, 'stop', [name]);
  },
};
