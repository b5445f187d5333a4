import type { HostRow } from '@/core/config/hosts';

/** zor's hosts. The classroom platform serves everything except the shop and the parents' routes. */
export const hosts: HostRow[] = [
  { name: 'SVP_HOST', domain: 'classroom', word: 'tsapi' },
  { name: 'T_HOST', domain: 'classroom', word: 'tsapi' },
  { name: 'SV_HOST', domain: 'classroom', word: 'selvo' },
  { name: 'SVDA_HOST', domain: 'classroom', word: 'dsapi' },
  { name: 'BV_HOST', domain: 'classroom', word: 'dsapi' },
  { name: 'BV3_HOST', domain: 'classroom', word: 'teachingV3' },
  { name: 'CB_HOST', domain: 'classroom', word: 'teachingV3' },
  { name: 'TRACE3_HOST', domain: 'classroom', word: 'traceV3' },
  { name: 'IAS_HOST', domain: 'classroom', word: 'esapi' },
  { name: 'SCAN_HOST', domain: 'classroom', word: 'mapi' },
  { name: 'TMS_HOST', domain: 'classroom', word: 'tms' },
  { name: 'CP_HOST', domain: 'classroom', word: 'evaluation' },
  { name: 'E_HOST', domain: 'classroom', word: 'evaluation' },
  { name: 'SHOP_HOST', domain: 'academy', word: 'selvo' },
  // Uses the academy server, because parents scan their children's QR codes with the main app, whose accounts are on that server.
  { name: 'PARENTS_HOST', domain: 'academy', word: 'parents' },
];
