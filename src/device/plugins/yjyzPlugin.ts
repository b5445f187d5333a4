import { callNative, hasNative } from '@/core/native/channel';

const service = 'yjyzPlugin';

/** One-tap sign-in: gets the phone's number verified by the mobile carrier. */
export const yjyzPlugin = {
  isThere: () => hasNative(service),
  /** Initialises the service. Rejects if the phone or its carrier doesn't support one-tap sign-in. */
  init: (keys: { appKey: string; appSecret: string }) => callNative<void>(service, 'init', [keys]),
  preVerify: () => callNative<void>(service, 'preVerify'),
  /** Asks for consent on a native page; resolves with the carrier's tokens as a JSON string. */
  verify: (agreement: { title: string; url: string }) => callNative<string>(service, 'verify', [agreement]),
};
