import { call } from './channel';

const service = 'yjyzPlugin';

/** Verifies the phone's own number with its operator. */
export const yjyzPlugin = {
  /** Rejects where the phone or its operator cannot do it. */
  init: (keys: { appKey: string; appSecret: string }) => call<void>(service, 'init', [keys]),
  preVerify: () => call<void>(service, 'preVerify'),
  /** Shows an agreement and asks for consent; resolves with the operator's tokens as a JSON text. */
  verify: (agreement: { title: string; url: string }) => call<string>(service, 'verify', [agreement]),
};
