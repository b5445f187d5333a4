import type { HostRow } from '@/core/config/hosts';

/** The route prefixes of both platforms, and whose session each of them expects. */
export const hosts: HostRow[] = [
  { name: 'SVP_HOST', domain: 'academy', word: 'parents', family: 'academy' },
  { name: 'T_HOST', domain: 'academy', word: 'tsapi', family: 'academy' },
  { name: 'SV_HOST', domain: 'academy', word: 'selvo', family: 'academy' },
  { name: 'SCAN_HOST', domain: 'classroom', word: 'mapi', family: 'academy' },
  { name: 'RA_HOST', domain: 'academy', word: 'rvsapi', family: 'academy' },
  { name: 'SVDA_HOST', domain: 'academy', word: 'dsapi', family: 'academy' },
  { name: 'SVIAS_HOST', domain: 'academy', word: 'esapi', family: 'academy' },
  { name: 'DS2_HOST', domain: 'classroom', word: 'dsapi2', family: 'classroom' },
  { name: 'TMS_HOST', domain: 'classroom', word: 'tms', family: 'classroom' },
  { name: 'CP_HOST', domain: 'classroom', word: 'evaluation', family: 'classroom' },
  { name: 'E_HOST', domain: 'classroom', word: 'evaluation', family: 'classroom' },
  { name: 'BV_HOST', domain: 'classroom', word: 'dsapi', family: 'classroom' },
  { name: 'BV3_HOST', domain: 'classroom', word: 'teachingV3', family: 'classroom' },
  { name: 'CB_HOST', domain: 'classroom', word: 'teachingV3', family: 'classroom' },
  { name: 'TRACE3_HOST', domain: 'classroom', word: 'traceV3', family: 'classroom' },
  { name: 'IAS_HOST', domain: 'classroom', word: 'esapi', family: 'classroom' },
  { name: 'P_HOST', domain: 'classroom', word: 'parents' },
];
