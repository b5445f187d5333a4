import { call, hasNative } from '@/core/native/channel';

const service = 'yjyzPlugin';

/** Asks the phone's operator which number it has. */
export const yjyzPlugin = {
  isThere: () => hasNative(service),
  /** Rejects where the phone or its operator cannot tell. */
  init: (keys: { appKey: string; appSecret: string }) => call<void>(service, 'init', [keys]),
  preVerify: () => call<void>(service, 'preVerify'),
  /** Asks for consent on a page of its own; resolves with the operator's tokens as a JSON text. */
  verify: (agreement: { title: string; url: string }) => call<string>(service, 'verify', [agreement]),
};
