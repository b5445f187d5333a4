import { Role, type AccountInfo } from '@/core/session';
import type { UploadOptions } from './types';

/** Where uploads go: one of three cloud stores, named as the platforms name them, or "server" for the platforms' own upload server. */
export type Store = 'alioss' | 'ctoss' | 'txoss' | 'server';

/** Upload store of the accounts that belong to a partner system, by the partner's id (`outsideHost`). */
const storeOfHost: Record<string, Store> = { 147: 'ctoss', 132: 'txoss' };

const isStore = (name: string): name is Store => ['alioss', 'ctoss', 'txoss'].includes(name);

/** Returns the storage service for an account's uploads. The account's `uploadType` decides, if it has one. */
export function storeOf(userInfo: UploadOptions['userInfo'], signedIn?: Partial<AccountInfo>): Store {
  const account = userInfo ?? signedIn;
  if (account?.uploadType) return isStore(account.uploadType) ? account.uploadType : 'server';
  if (!userInfo && signedIn?.utype === Role.parent) return 'alioss';
  return storeOfHost[account?.outsideHost ?? ''] ?? 'server';
}
