import type { HostRow } from '@/core/config/hosts';

/** The study platform has everything but what is sold. */
export const hosts: HostRow[] = [
  // Accounts answer under the academy's own word here.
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
