export { fileOf } from './fileOf';
export { mayRecord } from './mayRecord';
export { useMediaFactory } from './mediaFactory';
export type { Recording } from './types';
