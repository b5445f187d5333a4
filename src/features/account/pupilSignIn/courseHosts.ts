import type { HostRow } from '@/core/config/hosts';

/** Route prefixes for a pupils' app that sends all its requests to the course platform. */
export const courseHosts: HostRow[] = [
  // Account routes use the academy's own prefix here.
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
