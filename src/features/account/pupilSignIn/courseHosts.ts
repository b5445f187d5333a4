import type { HostRow } from '@/core/config/hosts';

/** The words in front of the course platform's routes, on which a pupils' app may live entirely. */
export const courseHosts: HostRow[] = [
  // Accounts answer under the academy's own word here.
  { name: 'SVP_HOST', domain: 'academy', word: 'selvo' },
  { name: 'SV_HOST', domain: 'academy', word: 'selvo' },
  { name: 'RA_HOST', domain: 'academy', word: 'rvsapi' },
  { name: 'SCAN_HOST', domain: 'academy', word: 'mapi' },
  { name: 'T_HOST', domain: 'academy', word: 'tsapi' },
  { name: 'BV_HOST', domain: 'academy', word: 'dsapi' },
  { name: 'BV3_HOST', domain: 'academy', word: 'teachingV3' },
  { name: 'CB_HOST', domain: 'academy', word: 'teachingV3' },
  { name: 'TRACE3_HOST', domain: 'academy', word: 'traceV3' },
  { name: 'IAS_HOST', domain: 'academy', word: 'esapi' },
  { name: 'TMS_HOST', domain: 'academy', word: 'tms' },
];
