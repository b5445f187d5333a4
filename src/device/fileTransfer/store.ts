import type { AccountInfo } from '@/core/session';
import type { UploadOptions } from './types';

/** The platforms' names for their stores; "server" is their own upload server. */
export type Store = 'alioss' | 'ctoss' | 'txoss' | 'server';

const stores: string[] = ['alioss', 'ctoss', 'txoss'];
/** The partners whose accounts have a store of their own. */
const storeOfHost: Record<string, Store> = { 147: 'ctoss', 132: 'txoss' };
const parentType = 3;

/** Where an account's files go. */
export function storeOf(userInfo: UploadOptions['userInfo'], signedIn?: AccountInfo): Store {
  const account = userInfo ?? signedIn;
  if (account?.uploadType) return stores.includes(account.uploadType) ? account.uploadType : 'server';
  if (!userInfo && account?.utype === parentType) return 'alioss';
  return storeOfHost[account?.outsideHost] ?? 'server';
}
