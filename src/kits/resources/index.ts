export { openItem } from './openItem';
export { openResource } from './openResource';
export { $openResourceWeike } from './openResourceWeike';
export type { ResourceRecord } from './types';
