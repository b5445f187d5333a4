import type { HostRow } from '@/core/config/hosts';

/** The host table for a pupils' app that sends all its requests to one server (`domain_sv`). `word` is each host's route prefix. */
export const courseHosts: HostRow[] = [
  // Unlike in the main app, the account routes use the prefix "selvo" instead of "parents".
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
