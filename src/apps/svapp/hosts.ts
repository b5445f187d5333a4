import type { HostRow } from '@/core/config/hosts';

/** svapp's hosts. Its own study server serves everything except the shop. */
export const hosts: HostRow[] = [
  // On this server the account routes use the academy's prefix, `selvo`.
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
