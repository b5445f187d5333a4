import type { HostRow } from '@/core/config/hosts';

/** svapp's hosts. Here `'classroom'` means the setting `domain`, which is svapp's study server. It serves everything except the shop. */
export const hosts: HostRow[] = [
  // On svapp's server the account routes have the prefix `selvo`, not `parents` as in the main app.
  { name: 'SVP_HOST', domain: 'classroom', word: 'selvo' },
  { name: 'SV_HOST', domain: 'classroom', word: 'selvo' },
  { name: 'RA_HOST', domain: 'classroom', word: 'rvsapi' },
  { name: 'CB_HOST', domain: 'classroom', word: 'asapi' },
  { name: 'SVWEBC_HOST', domain: 'classroom', word: 'croom' },
  { name: 'SCAN_HOST', domain: 'classroom', word: 'mapi' },
  { name: 'BV_HOST', domain: 'classroom', word: 'dsapi' },
  { name: 'IAS_HOST', domain: 'classroom', word: 'esapi' },
  { name: 'SHOP_HOST', domain: 'academy', word: 'selvo' },
];
