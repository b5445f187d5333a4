export { longestUrlText } from './longestUrlText';
export * from './services';
export { partnerPage, requestSD } from './partner';
export * from './shape';
export { RequestFailure } from './types';
export type { Params, ReplyEnvelope, RequestOptions, RequestService } from './types';
export { failureText, failWith, showFailure } from './showFailure';
