import { hasNative, sendToNative, subscribeNative } from '@/core/native/channel';

const service = 'BroadcastPlugin';

/** Receives Android broadcasts from other apps on the phone. */
export const broadcastPlugin = {
  isThere: () => hasNative(service),

  /** Calls back with every broadcast of that name, until the returned function is called. */
  listen(name: string, onBroadcast: () => void) {
    subscribeNative(service, 'listen', [name], onBroadcast);
    return () => sendToNative(service, 'stop', [name]);
  },
};
